/*
 * Lays out a member's profile as one scrolling page: whatever the caller puts before it, then a
 * spinner or the field groups, then a retry row after a failure. It works inside a tab with plain
 * props or as a screen of its own with the same inputs in the route's params. It fetches nothing
 * itself, so the caller passes the state, the loading flag and the retry.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import {
  correctBottomSafeArea,
  topSafeAreaWithDynamicIsland as useTopSafeArea,
} from '@/config/theme/safeAreas';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Linking } from '@/navigation/links/useLinking';
import { Animated } from '@/platform/animation';
import type { RootState } from '@/store/state';
import { ListFailure } from '@/ui/lists/ListFailure';

import { FieldGroup } from './FieldGroup';

interface Inputs extends Pick<Linking, 'attemptDeepLink'> {
  xProfile: RootState['xProfile'];
  userId: number;
  loading: boolean;
  onScroll?: ScrollViewProps['onScroll'];
  onRetry?(): void;
  before?: ReactNode;
}

/**
 * Merging into RouteParams gives the route the same inputs as the tab, so the two cannot drift
 * apart in type.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ViewXprofile: Inputs;
  }
}

/**
 * inTab tells the two forms apart; leaving it out means the inputs are read from route.params.
 */
type Props = ({ inTab: true } & Inputs) | { inTab?: false; route: { params: Inputs } };

/** What a member tells about themselves, group by group. */
export function ViewXprofile(props: Props) {
  const { xProfile, userId, loading, onScroll, onRetry, attemptDeepLink, before } = props.inTab
    ? props
    : props.route.params;
  const { bottom } = useSafeAreaInsets();
  // The map is looked up with a number, so an id that arrives as the string "7" still finds the
  // entry of 7.
  const known = xProfile.info.get(Number(userId));
  // The customer's hook sees an empty list while nothing is known, and may itself return nothing;
  // both end as no groups.
  const groups = getExternalCodeSetup().profileScreenHooksApi.viewProfileFieldSets(known ?? []) ?? [];
  // An error matters only while this member has no entry: groups that are already there stay
  // without a retry row.
  const hasFailed = !loading && !known && xProfile.error !== null;
  // useTopSafeArea is a hook called within this style, so no early return may be put above this
  // one.
  return (
    <Animated.ScrollView
      onScroll={onScroll}
      scrollEventThrottle={60}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        styles.content,
        { paddingTop: useTopSafeArea(), paddingBottom: 20 + correctBottomSafeArea(bottom) },
      ]}
    >
      {before}
      {loading ? (
        <ActivityIndicator size="small" style={styles.waiting} />
      ) : (
        <View style={styles.groups}>
          {groups.map((group, at) => (
            <FieldGroup key={group.id} group={group} isFirst={at === 0} attemptDeepLink={attemptDeepLink} />
          ))}
        </View>
      )}
      {hasFailed && onRetry ? <ListFailure t={t} onRetry={onRetry} isRow /> : null}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER },
  groups: { marginTop: 30 },
  waiting: { marginTop: 40 },
});
