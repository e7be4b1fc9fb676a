/*
 * Shows the course list with the 'my-courses' filter and, where downloads are on offer, a block
 * with a link to the downloaded courses. The list itself is AllCoursesList; this screen adds a
 * title, the block as After and the block's height. One title serves as the heading here and as
 * the back label of the screen behind the link.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER, labelTextScale } from '@/config/theme/dimensions';
import { useTextScale } from '@/config/theme/windowSize';
import { getExternalCodeSetup } from '@/hooks/registry';
import { hasDownloads } from '@/kits/courses/downloads';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ListScreenProps } from '@/kits/lists/types';
import { navigateAction } from '@/navigation/navigateAction';
import type { MenuItemRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { AllCoursesList } from '../list/CourseListScreens';

interface Props extends ListScreenProps {
  route: ListScreenProps['route'] & { params?: { item?: Partial<MenuItemRecord> } };
}

const usualHeight = 110; // points

/** The member's own courses, and the way to those that are kept on the phone. */
export function MyLibraryScreen(props: Props) {
  const { navigation, route } = props;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  // The scale is capped at labelTextScale, the same limit that both texts of the block have, so
  // the block grows just as far as its text may. At a text scale of 1 it is 110 points high, at
  // 0.9 it is 99.
  const downloadsHeight = usualHeight * Math.min(useTextScale(), labelTextScale);
  const isOffered = useAppSelector(state => isFeatureEnabled(state)(Features.OFFLINE_SUPPORT));
  // The feature flag, the customer's sqlite switch and hasDownloads() must all agree; the last is
  // asked only when the first two are true.
  const isShown = isOffered && getExternalCodeSetup().sqliteApi.enabled && hasDownloads();
  // An empty menu label falls through to the translated title because of ||, while screenTitle
  // gives way only when it is null or undefined.
  const title = props.screenTitle ?? (route.params?.item?.label || t('library:screenTitle'));
  // React takes a new function for a new component type and would rebuild the block from scratch,
  // so After keeps its identity until a value it draws with changes. Whatever the block comes to
  // use must join the dependencies.
  const After = useCallback(() => {
    const open = () =>
      navigation.dispatch(navigateAction({ name: 'DownloadedCoursesScreen', params: { backLabel: title } }));
    const color = colors.highlightColor;
    return (
      <View style={[styles.block, { height: downloadsHeight, backgroundColor: colors.bodyFrontBg }]}>
        <AppTouchableOpacity role="link" onPress={open} style={styles.link}>
          <Text maxFontSizeMultiplier={labelTextScale} style={[global.boxTitle, styles.name, { color }]}>
            {t('library:downloadedCourses', labels)}
          </Text>
          <Icon fontIconName="angle-right" weight={400} tintColor={color} />
        </AppTouchableOpacity>
        <Text role="heading" maxFontSizeMultiplier={labelTextScale} style={global.boxTitle}>
          {t('library:myCourses', labels)}
        </Text>
      </View>
    );
  }, [navigation, title, labels, global, colors, downloadsHeight]);
  // Spreading false adds no props, so a hidden block leaves out its height as well. The filter and
  // title follow the spread props and therefore win over them.
  return (
    <AllCoursesList
      {...props}
      filter="my-courses"
      screenTitle={title}
      {...(isShown && { After, headerExtraHeight: downloadsHeight })}
    />
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: GUTTER, justifyContent: 'space-evenly' },
  link: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  name: { flexShrink: 1 },
});
