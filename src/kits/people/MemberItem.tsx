/*
 * Draws a member as a row in a list, and the placeholder rows that stand in until members arrive.
 * Pressing the picture or the texts calls the member's own `onClick`; the options beside them are
 * a separate button, hidden from guests, that gives way to a spinner while an action runs. The
 * settings of the site decide which line stands below the name and whether the placeholders leave
 * room for badges. Both kinds of row share the avatar's size, so a change to it moves both.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { displayUserName } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { Piece } from '@/kits/pieces';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { RowLine } from '@/ui/lists/RowLine';
import { WaitingRows } from '@/ui/lists/WaitingRows';
import { ShortText } from '@/ui/ShortText';

interface Props {
  item: MemberViewModel;
  actions: ActionButtonSpec<MemberViewModel>[];
  badges?: GamipressBadgeData;
  navigation: ScreenNavigation;
  line?: string; // in place of the usual one below the name
  showLoader?: boolean; // what was chosen is being done
  lastItem?: boolean; // no line below
}

const avatarSize = 64;
/**
 * Used twice: between picture and texts, and in the inset of the line below. 64 + 14 = 78 is where
 * the texts begin, counted from the picture's edge.
 */
const gap = 14;

/** Members who are on their way. */
export function WaitingMembers() {
  const { membersList } = useAppSelector(getGamipressBadgesSettings);
  // One badge setting that is on is enough for the taller placeholder.
  const hasBadges = Object.values(membersList).some(Boolean);
  // 88 is the avatar's 64 and the padding of 12 above and below it. It has to follow when either
  // changes, or the list jumps as the members come in.
  return <WaitingRows width={avatarSize} rowHeight={hasBadges ? 101 : 88} />;
}

/** A member in a list: picture, name, what there is to say in a line, and what can be done. */
export function MemberItem({ item, actions, badges, navigation, line, showLoader, lastItem }: Props) {
  const { global, colors } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  const pictures = usePictureSettings();
  const { avatar_urls: urls } = item;
  // `avatar_urls` may be a plain string instead of a set of sizes. An empty object takes its place
  // then, since the picture is looked up in an object.
  const source = getProfileImageSource({ avatar_urls: typeof urls === 'string' ? {} : urls }, pictures);
  // The setting chooses between the two for all rows: a member without a type gets no user name
  // instead.
  const usual = settings[Settings.ENABLE_MEMBER_TYPE_DISPLAY] ? item.type : displayUserName(item.nicename);
  // An empty `line` counts as none and gives way to the usual one. If that is empty too, the
  // second text is left out, and the accessibility label is the name alone, without a comma.
  const detail = line || usual;
  return (
    <View style={styles.row}>
      <AppTouchableOpacity
        accessibilityLabel={[item.fullname, detail].filter(Boolean).join(', ')}
        onPress={item.onClick}
        style={styles.member}
      >
        <AppAvatar size={avatarSize} source={source} onlineStatusId={item.id} />
        <View style={styles.texts}>
          <ShortText lines={1} style={global.boxTitle}>
            {item.fullname}
          </ShortText>
          <Piece piece="GamipressBadges" user={item} badges={badges} navigation={navigation} />
          {detail ? (
            <ShortText lines={1} style={global.textMeta}>
              {detail}
            </ShortText>
          ) : null}
        </View>
      </AppTouchableOpacity>
      <AuthWrapper actionOnGuestLogin="hide">
        {showLoader ? (
          <ActivityIndicator size="small" color={colors.highlightColor} style={styles.more} />
        ) : (
          <ActionSheetButton
            accessibilityLabel={`${t('common:options')}, ${item.fullname}`}
            actionButtons={actions}
            object={item}
            color={colors.textIconColor}
            touchableStyle={styles.more}
            headerProps={{ avatarSource: source, title: item.fullname, onClick: item.onClick }}
          />
        )}
      </AuthWrapper>
      {lastItem ? null : <RowLine inset={avatarSize + gap} />}
    </View>
  );
}

/**
 * `flex: 1` on the texts lets long names be cut instead of pushing the options off the row. The
 * spinner and the button share `more`, so the row keeps its shape when one replaces the other.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: GUTTER },
  member: { flex: 1, flexDirection: 'row', alignItems: 'center', gap, paddingVertical: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 3 }, // names of any script stand beside the picture
  more: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
