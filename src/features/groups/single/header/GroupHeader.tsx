/*
 * Builds the top of a group's screen from cover, details, members and buttons, in that order.
 * Between and around them are slots for a customer's components, taken from the external code
 * setup; details and buttons have defaults of their own. The site's settings decide how the
 * details look and what they tell. What useMembership returns is spread into the buttons, which
 * get their join and cancel handlers from it.
 */
import { StyleSheet, View } from 'react-native';

import { truncateHtml } from '@/common/html';
import { t } from '@/config/languages/i18n';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getGroupCoverImage, useGroupPictureSettings } from '@/kits/groups/groupPictures';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { AppImage } from '@/ui/images/AppImage';

import type { ActionGroup } from '../../itemActions/groupActionButtons';
import type { OpenGroup } from '../groupModel';
import { GroupDetailsComponent } from './GroupDetails';
import { DefaultGroupHeaderButton } from './GroupHeaderButtons';
import { HeaderMembers } from './HeaderMembers';
import { useMembership } from './useMembership';

interface Props {
  group: OpenGroup;
  parentGroup: GroupViewModel | null;
  canJoin: boolean;
  canInvite: boolean;
  isInviteAwaited: boolean;
  mayRead: boolean;
  filteredActions: readonly ActionButtonSpec<ActionGroup>[];
  onLinkPress: ReturnType<Linking['attemptDeepLink']>;
  navigation: ScreenNavigation;
}

/**
 * One shared array, so that a site without this setting does not get a new one with each render.
 */
const noElements: readonly string[] = [];
const coverRatio = 16 / 9;
/**
 * A 360 wide window gives a cover 202.5 high. At 800 the ratio would give 450, and this limit
 * makes it 300.
 */
const tallestCover = 300; // points; on tablets

function Cover({ group }: { group: OpenGroup }) {
  const { colors } = useTheme();
  const width = useWindowWidth();
  const picture = getGroupCoverImage(group, useGroupPictureSettings());
  const source = getExternalCodeSetup().socialGroupSingleApi.customHeaderBackground ?? picture;
  // A group without a picture has no cover at all, and takes up no height for one. The return
  // stands below the hooks, which have to run in each render.
  if (!picture) return null;
  // A string as source leaves the wrapper plain; other sources get a coloured ground and are
  // dimmed to 0.8.
  const look =
    typeof source === 'string' ? undefined : { backgroundColor: colors.coverImageBg, opacity: 0.8 };
  // The width stays that of the window even when the height is limited, so the picture's box is
  // then flatter than 16 to 9.
  const height = Math.min(width / coverRatio, tallestCover);
  return (
    <View style={look}>
      <AppImage
        source={typeof picture === 'string' ? { uri: picture } : picture}
        waitingColor={colors.coverImageBg}
        style={{ width, height }}
      />
    </View>
  );
}

/** The top of a group's screen: who the group is, who belongs to it, and the member's way in. */
export function Header(props: Props) {
  const { group, parentGroup, navigation, canJoin, canInvite, isInviteAwaited, filteredActions } = props;
  const { global, colors } = useTheme();
  // Read during render and not at import, so components registered after this module was loaded
  // are found too.
  const hooks = getExternalCodeSetup().socialGroupSingleApi;
  const { group_header_style: headerStyle, group_header_elements: given } =
    useAppSelector(getPlatformSettings);
  // The setting may be missing; the details then show neither type nor privacy.
  const elements: readonly string[] = given ?? noElements;
  const currentUser = useAppSelector(state => state.user.userObject);
  const membership = useMembership(group);
  // The props that each slot gets. Customers' components may rely on them, so taking one away can
  // break code outside the app.
  const of = { group, global, colors, t };
  // The details also get a shortened description and the buttons several extra props that the
  // defaults do not use: they are there for replacements. OldButtonComponent is a function that
  // returns the default component, not an element of it.
  return (
    <View style={{ backgroundColor: colors.bodyFrontBg }}>
      <HookComponent Custom={hooks.BeforeDetailsComponent} {...of} />
      <Cover group={group} />
      <HookComponent
        Custom={hooks.GroupDetailsComponent}
        Default={GroupDetailsComponent}
        {...of}
        styles={styles}
        headerStyle={headerStyle}
        showGroupType={elements.includes('group-type')}
        showGroupPrivacy={elements.includes('group-privacy')}
        truncated={truncateHtml(group.contentRendered, 60)}
      />
      <HookComponent Custom={hooks.AfterDetailsComponent} {...of} />
      <View style={[styles.members, props.mayRead && styles.pictures]}>
        <HeaderMembers group={group} navigation={navigation} mayRead={props.mayRead} />
      </View>
      <HookComponent
        Custom={hooks.GroupHeaderButtons}
        Default={DefaultGroupHeaderButton}
        {...of}
        {...membership}
        {...{ styles, navigation, canJoin, canInvite, isInviteAwaited, filteredActions, currentUser }}
        onLinkPress={props.onLinkPress}
        isAdmin={group.isAdmin}
        buttonTextColor={colors.primaryButtonColor}
        buttonStyle={global.button}
        OldButtonComponent={() => DefaultGroupHeaderButton}
      />
      <HookComponent Custom={hooks.ParentGroupBar} {...of} parentGroup={parentGroup} styles={styles} />
      <HookComponent Custom={hooks.AfterProfileHeader} {...of} />
    </View>
  );
}

/**
 * The row of members is kept at least 44 high for those who may read the group, whatever
 * HeaderMembers draws in it at the moment.
 */
const styles = StyleSheet.create({ members: { marginTop: 10 }, pictures: { minHeight: 44 } });
