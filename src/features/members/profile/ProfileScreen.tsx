/*
 * Shows a member's profile as one scrolling list: the tabs are its rows, the profile header is its
 * head, and an animated cover lies behind. The member is settled first, since the buttons and the
 * tab links are both derived from it. The scroll position drives the cover and the status bar,
 * while the list's ref lets a press on the tab scroll back up. Site hooks can change the
 * background, the right side of the header, the buttons and the links. Without a connection a
 * placeholder takes the place of the whole.
 */
import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import { CoverImageStatusBarController } from '@/content/webViews/CoverImageStatusBarController';
import type { ActiveNavigation } from '@/frame/focus/withActiveCallBacks';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import { profileActionButtons } from '@/kits/people/itemActions/profileActionButtons';
import { userProfileWillUnmount } from '@/kits/people/profile/profileActions';
import { useCoverStatusBar } from '@/kits/people/useCoverStatusBar';
import { useLinking } from '@/navigation/links/useLinking';
import type { Screen } from '@/navigation/screenRegistry';
import { getBottomTabBarMaxHeight } from '@/navigation/tabBarHeight';
import type { ScreenNavigation } from '@/navigation/types';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { device } from '@/platform/device';
import type { ProfileMember } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel } from '@/store/viewModels/members';
import { getProfileCoverImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { roomForIntercom } from '@/ui/buttons/intercomRoom';
import { BubbleIcon } from '@/ui/filters/BubbleIcon';
import { AnimatedHeader, MIN_HEADER_HEIGHT } from '@/ui/header/AnimatedHeader';
import { ListFailure } from '@/ui/lists/ListFailure';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';
import { TabLinksList } from '@/ui/settingsList/TabLinksList';

import { viewAsSwitchRequest } from '../viewAs/viewAsActions';
import { OfflineProfile } from './OfflineProfile';
import { ProfileHeader } from './ProfileHeader';
import { useMayViewAs } from './useMayViewAs';
import { useProfileUser } from './useProfileUser';
import { useTabLinks } from './useTabLinks';

type Navigation = ScreenNavigation & ActiveNavigation & TabNavigation;

/**
 * A userId takes precedence over the member in the route's params and is looked up among the
 * cached users. With neither of them the screen shows the signed-in user.
 */
interface Props extends AnimatedScroll {
  navigation: Navigation;
  route: { name: string; params?: { user?: ProfileMember; isMainNavigator?: boolean } };
  userId?: Id;
  hideNavigationHeader?: boolean;
}

/**
 * Merges this screen's params into the shared RouteParams interface, which gives typed navigation
 * to ProfileScreen without a central list having to name it.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ProfileScreen: { isOwnAccount?: boolean };
  }
}

const lowestCover = 240; // points
/**
 * Subtracted from the cover's height to get the header's top, so the card starts 50 points above
 * the cover's lower edge.
 */
const overlap = 50; // of the card over the cover
/**
 * Points of scrolling over which the header changes when there is no picture to shrink.
 */
const rangeWithoutCover = 90;

/** A second press on the tab leads back to the top. */
function useScrollToTop(navigation: Navigation) {
  // Handed to the list through scrollViewProps. It is null until the list has mounted, hence the
  // optional call below.
  const list = useRef<ScrollView>(null);
  useTabPress(navigation, () => list.current?.scrollTo({ y: 0, animated: true }));
  return list;
}

/**
 * Turns the member into a view model and its action buttons, and reports to the store when that
 * member's profile is left.
 */
function useButtons(navigation: Navigation, user: ProfileMember | undefined, isOwnAccount: boolean) {
  const dispatch = useAppDispatch();
  const settings = useAppSelector(getPlatformSettings);
  const mayViewAs = useMayViewAs(user?.id, isOwnAccount);
  // The user can be undefined, for instance when a userId is not in the cache. An empty record
  // still yields a view model, so the header can render in the meantime.
  const member = memberToViewModel(user ?? {}, undefined, isOwnAccount);
  // onViewAs is a function only if viewing as this member is allowed and there is a record to
  // switch to; otherwise it is falsy.
  const buttons = profileActionButtons({
    user: member,
    settings,
    navigation,
    onViewAs: mayViewAs && user && (() => viewAsSwitchRequest(user)),
  });
  const { profileHeaderButtonsFilter } = getExternalCodeSetup().profileScreenHooksApi;
  // A filter that returns null or undefined leaves no buttons. The fallback matters because the
  // header reads the length of the list.
  const filtered = profileHeaderButtonsFilter(buttons) ?? [];
  // The effect does nothing on mount; its cleanup does the work, when the screen goes or when the
  // id changes. It then still holds the previous user, so the profile being left is the one
  // reported. Depending on the whole record would report a departure at every update of it.
  useEffect(
    () => () => {
      if (user) dispatch(userProfileWillUnmount({ id: user.id }));
    },
    [dispatch, user?.id], // oxlint-disable-line react/exhaustive-deps -- the rest of the record may change
  );
  return { member, buttons: filtered as typeof buttons };
}

const renderCount = ({ count }: TabLink) => (
  <BubbleIcon text={count} containerStyle={styles.count} textStyle={styles.countText} />
);

/**
 * Needs a connection to be of use and is therefore mounted by ProfileScreen only while online.
 */
function Profile(props: Props) {
  const { navigation, route, adjustedScroll, onScroll, hideNavigationHeader } = props;
  const { global, colors } = useTheme();
  const height = useWindowHeight();
  // Ownership is found by comparing ids, so one's own profile is recognised even when it was
  // opened like anybody else's.
  const { user, isOwnAccount } = useProfileUser(props);
  const { member, buttons } = useButtons(navigation, user, isOwnAccount);
  // The loading state is passed to the list only while there are no rows, so a reload leaves the
  // present ones in place. A retry function exists only after a failed first load and brings up
  // the failure row in the footer.
  const { links, isLoading, retry } = useTabLinks(navigation, useLinking(navigation), { user, isOwnAccount });
  const list = useScrollToTop(navigation);
  const setCoverStyle = useCoverStatusBar(navigation.isActive, adjustedScroll);
  const modalState = useAppSelector(state => state.cardModal.action);
  const pictures = usePictureSettings();

  const { customHeaderBackground, HeaderRightComponent } = getExternalCodeSetup().profileScreenHooksApi;
  // A background set through the hooks wins over the member's own cover.
  const cover = customHeaderBackground ?? getProfileCoverImageSource(user, pictures);
  const coverUri = typeof cover === 'object' && 'uri' in cover ? cover.uri : undefined;
  // A source without a uri, such as a bundled image, counts as a cover. An object whose uri is an
  // empty string does not, and the header then gets null and the shorter scroll range.
  const hasCover = Boolean(cover) && coverUri !== '';
  // A window 800 points high gives 216, so the minimum of 240 applies; one of 1000 gives 270. The
  // header's top follows as 190 or 220.
  const coverHeight = Math.floor(Math.max(lowestCover, height / 3.7));
  // As the root of a navigator the screen hides the navigation header, and on iOS it leaves room
  // at the end of the list for the tab bar.
  const isRoot = isMainNavigator(route);
  return (
    <View style={styles.screen}>
      <CoverImageStatusBarController
        image={coverUri}
        backgroundColor={colors.bodyBg}
        onSetStatusStyle={setCoverStyle}
      />
      <CardModalBG modalState={modalState} style={{ backgroundColor: colors.bodyBg }}>
        <AnimatedHeader
          height={coverHeight}
          source={hasCover ? cover : null}
          backgroundColor={colors.coverImageBg}
          y={adjustedScroll}
          colors={colors}
          title={member.fullname}
          navigation={navigation}
          route={route}
          scrollRange={hasCover ? coverHeight - MIN_HEADER_HEIGHT : rangeWithoutCover}
          hideNavigationHeader={hideNavigationHeader || isRoot}
          renderHeaderRight={() => <HookComponent Custom={HeaderRightComponent} />}
        />
        <TabLinksList
          links={links}
          colors={colors}
          global={global}
          topSeparator={false}
          contentContainerStyle={styles.tabs}
          onScroll={onScroll}
          scrollViewProps={{ ref: list }}
          loading={isLoading && links.length === 0}
          renderTitleInfo={renderCount}
          ListHeaderComponent={
            <ProfileHeader
              user={member}
              isOwnAccount={isOwnAccount}
              buttons={buttons}
              top={coverHeight - overlap}
            />
          }
          ListFooterComponent={
            <>
              {retry ? <ListFailure t={t} onRetry={retry} isRow /> : null}
              {device.os === 'ios' && isRoot ? <View style={{ height: getBottomTabBarMaxHeight() }} /> : null}
              <View style={{ height: roomForIntercom() }} />
            </>
          }
        />
      </CardModalBG>
      <IntercomButton />
      <TrackPlayerControllerMini />
    </View>
  );
}

/** A member with all that there is to see of them; without a name one's own profile. */
export const ProfileScreen = withAnimatedhandler()(function ProfileOrPlaceholder(props: Props) {
  // Losing the connection unmounts Profile, which runs its cleanup too. When the connection
  // returns it mounts afresh, with new local state.
  const online = useAppSelector(state => state.network.online);
  return online ? <Profile {...props} /> : <OfflineProfile navigation={props.navigation} />;
}) as Screen;

/**
 * The tabs' margin applies to the list's content container, which holds the header as well as the
 * rows.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  tabs: { marginHorizontal: GUTTER },
  count: { marginStart: 8 },
  countText: { fontWeight: 'bold' },
});
