/*
 * Draws one discussion as a row: a touchable part that opens it, and a column beside it with the
 * options and the pin. The options stand outside the touchable part, so a press on them doesn't
 * open the discussion as well. The look for pinned and closed discussions is worked out first,
 * since the colours of the small texts depend on its background. The few sizes at the top tie
 * avatar, padding and dividing line together.
 */
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { readableOn } from '@/common/colors';
import { getAvatar } from '@/common/links';
import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { dotted } from '@/config/theme/rtl';
import type { TopicRecord } from '@/records/forums';
import type { TopicViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';
import { RowLine } from '@/ui/lists/RowLine';
import { ShortText } from '@/ui/ShortText';

interface Props {
  topic: TopicViewModel;
  record: TopicRecord;
  formatDateFunc(date: string): string;
  actionButtons: readonly ActionButtonSpec<TopicRecord>[];
  styles: { global: GlobalStyles; colors: ThemeColors };
  t: Translate;
}

/**
 * Sets the avatar's size and also where the dividing line starts: 42 + 14 - 2 = 54 is the inset
 * given to RowLine.
 */
const avatarSize = 42;
const gap = 14;
const mark = 2; // points at the edge, coloured for pinned and closed discussions
const pin = { fontIconName: 'thumbtack', weight: 400 };

/** A discussion in a list: who began it, what it is about, and how lively it is. */
export function TopicItem({ topic, record, formatDateFunc, actionButtons, styles: theme, t }: Props) {
  // The prop comes in under the name theme, because `styles` here means the style sheet at the end
  // of the file.
  const { global, colors } = theme;
  const { title, author, actionStates, voiceCount, replyCount } = topic;
  // The date may be absent, while the formatter takes only a string.
  const lastActive = t('topics:lastActive', { date: formatDateFunc(topic.lastActive ?? '') });
  const avatar = { uri: getAvatar(author.avatar, 96) };
  const { sticky, open } = actionStates;
  // Flattened into one object so that the background can be read from it. Later entries win: a
  // discussion both pinned and closed takes the closed style wherever the two set the same
  // property. An open one that isn't pinned leaves an empty object, and so no background.
  const look = StyleSheet.flatten<ViewStyle>([sticky && global.itemSticky, !open && global.itemClosed]);
  // The computed colour stands last, so it replaces one set by itemMeta.
  const meta = (color: string) => [
    global.itemMeta,
    { color: readableOn(color, look.backgroundColor as string | undefined) },
  ];
  // The look comes after the row's own style, so that its border colour can replace the
  // transparent one.
  return (
    <View style={[styles.row, look]}>
      <AppTouchableOpacity
        accessibilityLabel={[title, author.name, replyCount, lastActive].filter(Boolean).join(', ')}
        onPress={topic.toSingle}
        style={styles.topic}
      >
        <AppAvatar size={avatarSize} source={avatar} name={author.name} />
        <View style={styles.texts}>
          <ShortText lines={2} style={global.itemTitle}>
            {title}
          </ShortText>
          <Text style={meta(colors.descLightTextColor)}>{dotted([voiceCount, replyCount])}</Text>
          <Text style={meta(colors.descTextColor)}>{lastActive}</Text>
        </View>
      </AppTouchableOpacity>
      <View style={styles.side}>
        <AuthWrapper actionOnGuestLogin="hide">
          <ActionSheetButton
            accessibilityLabel={`${t('common:options')}, ${title}`}
            actionButtons={actionButtons}
            object={record}
            color={colors.textIconColor}
            touchableStyle={styles.more}
            headerProps={{ avatarSource: avatar, title, description: lastActive, onClick: topic.toSingle }}
          />
        </AuthWrapper>
        {sticky ? <Icon icon={pin} size={20} tintColor={colors.textIconColor} /> : null}
      </View>
      <RowLine inset={avatarSize + gap - mark} />
    </View>
  );
}

/**
 * Each row has the border, transparent or not, and paddingStart is smaller by its width, so marked
 * and plain rows start their content at the same place. At the end, the pin of 20 is centred in a
 * column of 44, which leaves (44 - 20) / 2 = 12 beside it. Taking 12 off the padding puts the
 * pin's edge at GUTTER.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    paddingStart: GUTTER - mark,
    paddingEnd: GUTTER - 12,
    borderStartWidth: mark,
    borderStartColor: 'transparent',
  },
  topic: { flex: 1, flexDirection: 'row', gap, paddingVertical: 14 },
  texts: { flex: 1, gap: 4 },
  side: { width: 44, alignItems: 'center', paddingTop: 4 },
  more: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
