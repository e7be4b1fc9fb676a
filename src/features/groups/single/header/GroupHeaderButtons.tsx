/*
 * Draws the buttons below a group's name and decides which of them apply. DefaultGroupHeaderButton
 * chooses among three rows: the about button alone, the role and invitation of a member, or the
 * way in for everyone else. Membership works out that way in from the group's status and any
 * request already made. Handlers and loading flags come from outside; nothing is kept here.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteRequest, ScreenNavigation } from '@/navigation/types';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';

import type { ActionGroup } from '../../itemActions/groupActionButtons';
import { GroupActionSheetWrapper } from '../../rows/GroupActionSheetWrapper';
import type { OpenGroup } from '../groupModel';

export interface GroupHeaderButtonsProps {
  group: OpenGroup;
  filteredActions: readonly ActionButtonSpec<ActionGroup>[];
  canJoin: boolean;
  canInvite: boolean;
  isInviteAwaited?: boolean; // whether one may invite comes with the tabs
  joinGroup(): void; // or asks to be let in
  joinGroupLoading: boolean;
  deleteJoinRequest(): void;
  deleteJoinLoading: boolean;
  navigation: ScreenNavigation;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

interface ButtonProps {
  global: GlobalStyles;
  label?: string;
  icon: GlyphName;
  /**
   * Puts the label before the icon. The label is then drawn as a child and withheld from
   * AppButton, which would otherwise get it twice.
   */
  isIconLast?: boolean;
  isSecondary?: boolean;
  accessibilityLabel?: string;
  loading?: boolean;
  onPress(): void;
}

/**
 * A button with a label grows with the space there is, one without is 50 wide. While loading, the
 * icon is left out.
 */
function Button({ icon, loading, onPress, isSecondary, isIconLast, label, ...props }: ButtonProps) {
  const look = isSecondary ? props.global.buttonSecondaryLabel : props.global.buttonPrimaryLabel;
  // The icon takes a colour and no style, so the colour is read from the label's flattened style
  // and the two always match.
  const tint = String(StyleSheet.flatten(look).color);
  return (
    <AppButton
      {...props}
      label={isIconLast ? undefined : label}
      isSecondary={isSecondary}
      loading={loading}
      onPress={onPress}
      style={[styles.button, label ? styles.wide : styles.narrow]}
    >
      {isIconLast ? <Text style={look}>{label}</Text> : null}
      {loading ? null : (
        <Icon
          fontIconName={icon}
          weight={400}
          size={20}
          tintColor={tint}
          rtlStyleFix={isIconLast ? undefined : 'handled'} // Only the arrow points somewhere.
        />
      )}
    </AppButton>
  );
}

/** How one gets into the group, as far as one has come. */
function Membership(props: GroupHeaderButtonsProps) {
  const { group, canJoin, joinGroup, joinGroupLoading, deleteJoinRequest, deleteJoinLoading, global, t } =
    props;
  const isPrivate = group.status === 'private';
  // Joining and asking to join share one handler and one loading flag; only icon and label tell
  // them apart.
  const join = { global, loading: joinGroupLoading, onPress: joinGroup };
  // A private group whose admitted profile types include the member's is joined directly, whatever
  // canJoin says. In a group that is not private, canJoin decides, and without it there is no
  // button.
  if (!isPrivate || group.isProfileIncluded)
    return canJoin || isPrivate ? <Button {...join} icon="plus" label={t('group:join')} /> : null;
  // From here on the group is private and needs a request. Without a request id one can be made;
  // with one, say 5, it can be taken back.
  if (!group.requestId) return <Button {...join} icon="lock" label={t('group:requestMembership')} />;
  return (
    <Button
      global={global}
      icon="check"
      label={t('group:cancelMembershipRequest')}
      loading={deleteJoinLoading}
      onPress={deleteJoinRequest}
    />
  );
}

/** The member's place in the group; the rest of what he can do there is behind it. */
function Role({ group, filteredActions, global, colors, t }: GroupHeaderButtonsProps) {
  const tint = String(StyleSheet.flatten(global.buttonPrimaryLabel).color);
  // An empty role, too, falls back to the general word for a member.
  const role = group.role || t('common:member');
  // The whole role button opens the sheet with the actions. Its spoken name adds the word for
  // options, since the visible text tells only the role.
  return (
    <GroupActionSheetWrapper
      group={group}
      actionButtons={filteredActions}
      accessibilityLabel={`${role}, ${t('common:options')}`}
      touchableStyle={styles.wide}
      showContent={false}
      withCancelButton
      global={global}
      colors={colors}
      t={t}
    >
      <View style={[global.button, global.row, styles.role]}>
        <Text numberOfLines={1} style={[global.buttonPrimaryLabel, styles.roleName]}>
          {role}
        </Text>
        <Icon fontIconName="angle-down" weight={400} size={20} tintColor={tint} />
      </View>
    </GroupActionSheetWrapper>
  );
}

/** What there is to do about the group, and the way to what it is about. */
export function DefaultGroupHeaderButton(props: GroupHeaderButtonsProps) {
  const { group, filteredActions, canJoin, canInvite, isInviteAwaited, navigation, global, t } = props;
  const open = (route: RouteRequest) => navigation.dispatch(navigateAction(route));
  // The group's id serves as route key as well, as text, so the about screens of two groups have
  // different keys.
  const openAbout = () =>
    open({ name: 'SingleGroupAboutScreen', params: { id: group.id }, key: String(group.id) });
  const about = { global, isSecondary: true, onPress: openAbout };
  // With nothing to join and no actions, the about button has the row to itself and is written
  // out. This is tested before membership, so a member without actions gets this row too.
  if (!canJoin && filteredActions.length === 0)
    return (
      <View style={styles.row}>
        <Button {...about} icon="angle-right" isIconLast label={t('groups:infoTitle')} />
      </View>
    );
  // Beside other buttons it shrinks to an icon, and its title is left to the screen reader.
  const info = <Button {...about} icon="info" accessibilityLabel={t('groups:infoTitle')} />;
  // While it is not yet known whether the member may invite, the button is laid out but invisible,
  // untouchable and hidden from screen readers. If the answer is yes it appears in its place and
  // the role beside it does not change width; if no, it goes and the role takes the space.
  if (group.isMember)
    return (
      <View style={styles.row}>
        <View style={styles.ways}>
          <Role {...props} />
          {canInvite || isInviteAwaited ? (
            <View aria-hidden={!canInvite} style={[styles.wide, !canInvite && styles.awaited]}>
              <Button
                global={global}
                isSecondary
                icon="plus"
                label={t('group:invite')}
                onPress={() => open({ name: 'SelectGroupMembers', params: { group, groupId: group.id } })}
              />
            </View>
          ) : null}
        </View>
        {info}
      </View>
    );
  // Joining needs an account, so this part alone is put inside AuthWrapper; the about button stays
  // outside it.
  return (
    <View style={styles.row}>
      <View style={styles.ways}>
        <AuthWrapper>
          <Membership {...props} />
        </AuthWrapper>
      </View>
      {info}
    </View>
  );
}

/**
 * The row stops growing at 480 and is centred, which keeps the buttons together on wide screens.
 * Wide buttons start from the width of their content and share what is left over.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    padding: GUTTER,
  },
  ways: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8 }, // below each other with large letters
  awaited: { opacity: 0, pointerEvents: 'none' },
  button: { paddingHorizontal: 4 },
  wide: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  narrow: { width: 50 },
  roleName: { flexShrink: 1 },
  role: { height: 'auto', minHeight: 46, gap: 4, paddingHorizontal: 4 }, // Large letters make it higher.
});
