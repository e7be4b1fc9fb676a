import { StyleSheet } from 'react-native';

import { titleTrim } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { ShortText } from '@/ui/ShortText';

/** A customer's code, or the site, may keep the names of authors to itself. */
export function useIsAuthorHidden(): boolean {
  const isVisible = useAppSelector(state => isFeatureEnabled(state)(Features.COURSE_AUTHOR_VISIBLE));
  return getExternalCodeSetup().screenHooksApi.courseSingleHideAdmin || !isVisible;
}

/** Who has written a course. The name comes after the course, and has its room from the start. */
export function CourseAuthor({ userId }: { userId?: number }) {
  const { global } = useTheme();
  const user = useAppSelector(state => getUsersMap(state).get(String(userId)));
  const name = titleTrim(user?.profile_name || user?.fullname || user?.name);
  const isAwaited = userId !== undefined && !user;
  return name || isAwaited ? (
    <ShortText lines={1} style={[global.widgetItemDesc, styles.name]}>
      {name || ' '}
    </ShortText>
  ) : null;
}

// Names in other scripts stay beside the picture.
const styles = StyleSheet.create({ name: { alignSelf: 'flex-start' } });
