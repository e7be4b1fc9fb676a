/*
 * Shows the about page of a group: its facts, organizers, description and members, and the way up
 * to the group above it. The group and its parent are both found through one hook, which reads the
 * store and requests what is missing. The outer component picks between content, failure notice
 * and spinner, so Content can count on having a record. The site's list of header elements has a
 * say in which sections appear.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowWidth } from '@/config/theme/windowSize';
import { socialGroupRequested } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { groupToViewModel } from '@/store/viewModels/groups';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { backButton } from '@/ui/buttons/backButton';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';
import { ListFailure } from '@/ui/lists/ListFailure';
import { ListSpinner } from '@/ui/lists/ListSpinner';

import { useMembersScreen } from '../members/MemberAvatars';
import { AboutMembers } from './AboutMembers';
import { Description } from './Description';
import { Fact } from './Fact';
import { factsOf } from './facts';
import { Organizers } from './Organizers';

interface Props {
  navigation: ScreenNavigation;
  route: { params: { id: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    SingleGroupAboutScreen: ParamsIn<Props>;
  }
}

/**
 * Serves sites that name no header elements. Each `includes` below is then false, so organizers
 * and description are left out.
 */
const noElements: readonly string[] = [];

/** A group as the app knows it; one that it doesn't know yet is asked for. */
function useKnownGroup(id: Id | undefined) {
  const dispatch = useAppDispatch();
  const record = useAppSelector(state => getGroupsMap(state).get(String(id)));
  const [hasFailed, setFailed] = useState(false);
  // A request is wanted while there is an id, no record and no failure. A failure makes this false
  // and so prevents an endless series of attempts; `retry` clears the flag, this turns true again
  // and the effect sends another request.
  const isWanted = Boolean(id) && !record && !hasFailed;
  useEffect(() => {
    // The second test tells TypeScript that `id` is defined, which `isWanted` doesn't convey.
    if (!isWanted || !id) return undefined;
    // The cleanup can cancel only a request that is still waiting for its frame, not one already
    // dispatched.
    const frame = requestAnimationFrame(() => dispatch(socialGroupRequested(id, () => setFailed(true))));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, id, isWanted]);
  // `retry` doubles as the sign of failure: undefined means that nothing has failed, so the caller
  // shows a spinner.
  return { record, retry: hasFailed ? () => setFailed(false) : undefined };
}

/** From the group above it. */
function ParentRow({
  parent,
  title,
  navigation,
}: { parent: GroupRecord; title: string } & Pick<Props, 'navigation'>) {
  const { global, colors } = useTheme();
  // The key has the same form as in useGroupOpener. A parent with id 12 gives
  // `GroupsSingleScreen-12`, whether it is opened from here or from a list.
  const open = () =>
    navigation.dispatch(
      navigateAction({
        name: 'GroupsSingleScreen',
        params: { group: parent },
        key: `GroupsSingleScreen-${parent.id}`,
      }),
    );
  // Either title can shrink and wrap to two lines, so a long one doesn't push the other out of the
  // row.
  return (
    <View style={[styles.parent, global.topBorder]}>
      <AppTouchableOpacity onPress={open} style={styles.parentLink}>
        <Text numberOfLines={2} style={global.link}>
          {groupToViewModel(t, parent).title}
        </Text>
      </AppTouchableOpacity>
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.descLightTextColor} />
      <Text numberOfLines={2} style={[global.itemMeta, styles.own]}>
        {title}
      </Text>
    </View>
  );
}

function Content({ record, navigation }: { record: GroupRecord } & Pick<Props, 'navigation'>) {
  const { global } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { attemptDeepLink } = useLinking(navigation);
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  // A constant as the fallback keeps `elements` the same reference from one render to the next.
  const elements: readonly string[] =
    useAppSelector(state => getPlatformSettings(state).group_header_elements) ?? noElements;
  const group = groupToViewModel(t, record, currentUserId);
  const openMembers = useMembersScreen(navigation, group);
  // A `parentId` of 0 becomes undefined, and then nothing is requested. Otherwise the parent's row
  // joins the page once its record is there. `retry` isn't taken here, so a parent that can't be
  // loaded simply has no row.
  const { record: parent } = useKnownGroup(group.parentId || undefined);
  // The bottom padding adds the corrected inset to a fixed 30, so an inset of 20 makes 50. The
  // description needs both its element and some content, whereas the members section doesn't
  // depend on `elements` here.
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: 30 + correctBottomSafeArea(bottom) }]}>
      <Text role="heading" style={[global.screenTitle, styles.title]}>
        {t('groups:about')}
      </Text>
      {factsOf(group, elements).map(fact => (
        <Fact key={fact.icon} {...fact} />
      ))}
      {elements.includes('group-organizers') ? <Organizers group={group} openMembers={openMembers} /> : null}
      {group.can_report ? (
        <AuthWrapper>
          <MoreLink
            label={group.report_button_text || t('profile:filterReport')}
            icon="angle-right"
            onPress={() => navigateToReport('groups')(group.id, group)}
          />
        </AuthWrapper>
      ) : null}
      {elements.includes('group-description') && group.content ? (
        <View style={[global.topBorder, styles.section]}>
          <Description group={group} attemptDeepLink={attemptDeepLink} />
        </View>
      ) : null}
      <AboutMembers group={group} navigation={navigation} openMembers={openMembers} />
      {parent ? <ParentRow parent={parent} title={group.title} navigation={navigation} /> : null}
    </ScrollView>
  );
}

/** What a group is about, who runs it and who belongs to it. */
export function AboutGroup({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  const width = useWindowWidth();
  const { record, retry } = useKnownGroup(route.params.id);
  // The record is tested first. If the group reaches the store by another route after a failed
  // request, its content replaces the failure notice without a retry.
  return (
    <View style={global.container}>
      <Header
        global={global}
        style={global.headerBorder}
        headerLeft={backButton({
          navigation,
          headerColor: colors.headerIconColor,
          text: t('groups:aboutGroup'),
          textMaxWidth: width / 2,
        })}
      />
      {record ? (
        <Content record={record} navigation={navigation} />
      ) : retry ? (
        <ListFailure t={t} onRetry={retry} />
      ) : (
        <ListSpinner />
      )}
    </View>
  );
}

/**
 * `parentLink` and `own` both have `flexShrink`, which is what lets the two titles share the row;
 * the minimum height keeps a one-line link easy to tap.
 */
const styles = StyleSheet.create({
  page: { paddingHorizontal: GUTTER, paddingTop: 20 },
  title: { marginBottom: 10 },
  section: { marginTop: 10, paddingTop: 20, marginBottom: 4 },
  parent: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 10, paddingTop: 10 },
  parentLink: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  own: { flexShrink: 1 },
});
