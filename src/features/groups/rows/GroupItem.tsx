/*
 * Draws one group as a list row, for group lists as well as for invitations. GroupItem lays out
 * picture, texts and a control; the control is Role for a member, a button that opens the group's
 * sheet, and Ways otherwise, the actions as buttons side by side. Item and actions come ready from
 * the caller, and both controls get the same props as the row. Opening the group is left to the
 * item's onClick.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { dotted } from '@/config/theme/rtl';
import { useTheme } from '@/store/useTheme';
import { groupInviteDescription } from '@/store/viewModels/groupInviteDescription';
import {
  type GroupInviteViewModel,
  groupMembersCountTranslation,
  groupStatusTranslation,
  type GroupViewModel,
} from '@/store/viewModels/groups';
import { ActionButtonList } from '@/ui/actions/ActionButtonList';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';
import { RowLine } from '@/ui/lists/RowLine';
import { ShortText } from '@/ui/ShortText';

import { GroupActionSheetWrapper } from './GroupActionSheetWrapper';
import { GroupPicture } from './GroupPicture';

/**
 * The invite's fields are optional because plain group lists use the same row. Without onClick a
 * tap has no effect.
 */
export type GroupRowItem = GroupViewModel & Partial<GroupInviteViewModel> & { onClick?(): void };

export interface GroupItemProps {
  item: GroupRowItem;
  index: number;
  actions: readonly ActionButtonSpec<GroupRowItem>[];
  isInvite?: boolean; // who has invited stands in place of what kind of group it is
  /**
   * Leaves out the whole picture and not only its upload; the line under the row then starts at 0.
   */
  disableGroupAvatarUpload?: boolean;
  currentUserId?: Id;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

const pictureSize = 64;
/**
 * Used for the row's spacing and for the inset of its line, which have to agree: 64 + 14 = 78 puts
 * the line's start below the texts.
 */
const gap = 14;
const check = { fontIconName: 'check', weight: 400 };

/**
 * Shows the member's role, or the general word for a member if the item's role is empty. The
 * spoken label adds the group's title, as the same role may stand in many rows.
 */
function Role({ item, actions, t, global, colors }: GroupItemProps) {
  return (
    <GroupActionSheetWrapper
      group={item}
      actionButtons={actions}
      accessibilityLabel={`${item.role || t('common:member')}, ${t('common:options')}, ${item.title}`}
      touchableStyle={styles.control}
      global={global}
      colors={colors}
      t={t}
    >
      <View style={[global.wrappedButton, global.row, styles.role]}>
        <Icon icon={check} size={16} tintColor={colors.secondaryButtonColor} rtlStyleFix="handled" />
        <Text style={[global.textMeta, { color: colors.secondaryButtonColor }]}>
          {item.role || t('common:member')}
        </Text>
      </View>
    </GroupActionSheetWrapper>
  );
}

/**
 * Wrapped in AuthWrapper, unlike Role, because people who aren't in the group, guests among them,
 * can come upon these buttons. The title is passed as spokenOf, since the visible labels alone
 * don't name the group.
 */
function Ways({ item, actions, t, colors }: GroupItemProps) {
  // Size and line height go through the same scaling, so the text keeps its proportions inside the
  // button.
  const { calcFontSize } = useTheme();
  return (
    <AuthWrapper>
      <ActionButtonList
        object={item}
        actionButtons={actions}
        hideIcons
        spokenOf={item.title}
        color={colors.secondaryButtonColor}
        textStyle={[
          styles.way,
          {
            fontSize: calcFontSize(13),
            lineHeight: calcFontSize(18),
            backgroundColor: colors.secondaryButtonBg,
          },
        ]}
        buttonStyle={[styles.control, styles.wayArea]}
        containerStyle={styles.ways}
        t={t}
      />
    </AuthWrapper>
  );
}

/** A group in a list: picture, name, a line about it, and where the member stands with it. */
export function GroupItem(props: GroupItemProps) {
  const { item, actions, isInvite, t, global, colors } = props;
  // The description needs strings, while the item of a plain group may lack all three.
  const { inviterName = '', inviteDate = '', inviteTime = '' } = item;
  const meta = dotted([groupStatusTranslation(t, item), groupMembersCountTranslation(t, item)]);
  // The first Pressable fills the row beneath everything else and is hidden from screen readers
  // and the tab order, since the title's touchable does the same for them. For an invite that
  // touchable has no label of its own, because title and meta would leave out who has invited and
  // the message. An invite gets Ways even if the item says isMember, so it can still be answered;
  // with no actions there is no control at all.
  return (
    <View style={styles.row}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={item.onClick}
        style={({ pressed }) => [styles.area, pressed && { backgroundColor: colors.bodyBg }]}
      />
      {props.disableGroupAvatarUpload ? null : (
        <View aria-hidden style={styles.shown}>
          <GroupPicture group={item} size={pictureSize} />
        </View>
      )}
      <View style={styles.column}>
        <AppTouchableOpacity
          accessibilityLabel={isInvite ? undefined : [item.title, meta].join(', ')}
          onPress={item.onClick}
          style={styles.texts}
        >
          <ShortText lines={2} style={global.boxTitle}>
            {item.title}
          </ShortText>
          {isInvite ? (
            groupInviteDescription({ inviterName, inviteDate, inviteTime }, t, global)
          ) : (
            <Text style={global.textMeta}>{meta}</Text>
          )}
          {isInvite && item.inviteMessage ? <Text style={global.itemText}>{item.inviteMessage}</Text> : null}
        </AppTouchableOpacity>
        {item.isMember && !isInvite ? <Role {...props} /> : actions.length > 0 ? <Ways {...props} /> : null}
      </View>
      <RowLine inset={props.disableGroupAvatarUpload ? 0 : pictureSize + gap} />
    </View>
  );
}

/**
 * Touches on the picture, and on empty parts of the column, fall through to the area beneath
 * because of 'none' and 'box-none'; without these, they wouldn't open the group. The controls are
 * at least 44 high while the role's pill asks for only 32, so there is more to hit than is seen.
 * For the same reason wayArea is transparent and the coloured shape belongs to the text in way,
 * where overflow clips the background to the round corners.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap,
    paddingHorizontal: GUTTER,
    paddingTop: 14,
    paddingBottom: 10,
  },
  // The whole row opens the group, but for the controls that lie on it. Readers and keyboards find its name.
  area: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  shown: { pointerEvents: 'none' },
  column: { flex: 1, pointerEvents: 'box-none', justifyContent: 'center', minHeight: 68 },
  texts: { gap: 3 },
  control: { alignSelf: 'flex-start', height: 'auto', minHeight: 44, minWidth: 0, justifyContent: 'center' },
  role: { height: 'auto', minHeight: 32, borderRadius: 16, gap: 6 },
  wayArea: { paddingHorizontal: 0, paddingVertical: 0, backgroundColor: 'transparent' },
  ways: { flexWrap: 'wrap', columnGap: 8 },
  way: { paddingHorizontal: 14, paddingVertical: 7, borderRadius: 16, overflow: 'hidden' },
});
