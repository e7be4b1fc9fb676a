/*
 * Draws a group as its picture and name, with a check mark when it is selected and a remove button
 * when there is a handler for it. The same content is wrapped in one of two ways: as a radio
 * button that can be pressed if onPress is given, else as a plain view. That lets it serve as a
 * row of a list and as the inside of a chip.
 */
import { type ImageStyle, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  group: Pick<GroupRecord, 'name' | 'avatar_urls'>;
  onPress?(): void;
  onCancelPress?(): void;
  isSelected?: boolean;
  avatarSize?: number;
  avatarStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  color?: string;
}

/** A group's picture and name in one line. */
export function SimpleGroupItem(props: Props) {
  const { group, onPress, onCancelPress, isSelected, avatarSize = 34, avatarStyle, style, color } = props;
  const { global, colors } = useTheme();
  // The setting says that pictures are disabled, so it is negated: a site that doesn't send it
  // shows them.
  const hasPictures = useAppSelector(state => !getPlatformSettings(state)['bp-disable-group-avatar-uploads']);
  // A group without avatar_urls gets neither address, but AppAvatar is still drawn. full stands in
  // when there is no thumb.
  const { thumb, full } = group.avatar_urls ?? {};
  const content = (
    <>
      {hasPictures ? (
        <AppAvatar
          type="group"
          size={avatarSize}
          source={{ uri: thumb || full || '' }}
          imageStyle={[styles.picture, avatarStyle]}
        />
      ) : null}
      <Text numberOfLines={1} style={[global.text, styles.name, { color: color ?? colors.textColor }]}>
        {titleTrim(group.name)}
      </Text>
      {isSelected ? <Icon fontIconName="check" weight={400} size={20} tintColor={colors.linkColor} /> : null}
      {onCancelPress ? (
        <IconButton
          icon={{ fontIconName: 'times', weight: 400 }}
          size={16}
          accessibilityLabel={t('common:remove')}
          tintColor={colors.textIconColor}
          hitSlop={12}
          pressHandler={onCancelPress}
        />
      ) : null}
    </>
  );
  // A plain view leaves presses to what surrounds it, which is how the chip in GroupSelect opens
  // its sheet when the group's name is tapped.
  if (!onPress) return <View style={[styles.row, style]}>{content}</View>;
  return (
    <AppTouchableOpacity
      role="radio"
      aria-checked={isSelected ?? false}
      onPress={onPress}
      style={[styles.row, style]}
    >
      {content}
    </AppTouchableOpacity>
  );
}

/**
 * The name takes the room that is left, which pushes the check mark and the remove button to the
 * end; a long one shrinks to a single cut line instead of pushing them out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  picture: { borderRadius: 5 },
  name: { flexShrink: 1, flexGrow: 1 },
});
