/*
 * Draws one row of the list of forums: picture, title, short description, number of discussions, a
 * menu and the forums inside it. The view model supplies what is shown and where a press leads,
 * while the plain record goes to the menu's actions. Picture and text open the same forum, so the
 * picture is hidden from screen readers and the keyboard, and the text carries the whole label.
 * Guests don't get the menu.
 */
import { StyleSheet, Text, View } from 'react-native';

import { prepareHtmlText } from '@/common/html';
import { shortContent, type Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import type { ForumRecord } from '@/records/forums';
import type { ForumViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getForumAvatarSource } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { ShortText } from '@/ui/ShortText';

import { SubForumList } from './SubForumList';

interface Props {
  forum: ForumViewModel;
  record: ForumRecord;
  /**
   * These work on the record and not on the view model, which is why the row needs both.
   */
  actionButtons: readonly ActionButtonSpec<ForumRecord>[];
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

const titleLength = 40; // characters

/** A forum in the list of all, with the forums within it. */
export function ForumItem({ forum, record, actionButtons, global, colors, t }: Props) {
  // Shortened for the row and its labels; the head of the menu shows the full title.
  const title = shortContent(forum.title, titleLength);
  const description = shortContent(forum.shortContent);
  const avatar = getForumAvatarSource(forum);
  // One function for picture, text and the head of the menu, so all three lead to the same place.
  // void drops the result, as a press handler has no use for it.
  const open = () => void forum.toSingle();
  // Prepared before drawing because the result decides whether the menu gets a description at all:
  // when it is empty, undefined is passed instead of a function that would draw an empty, padded
  // box.
  const content = prepareHtmlText(forum.content);
  return (
    <View style={styles.row}>
      <AppTouchableOpacity aria-hidden tabIndex={-1} onPress={open} style={styles.avatar}>
        <AppAvatar size={50} source={avatar} name={title} />
      </AppTouchableOpacity>
      <View style={[styles.column, global.bottomBorder]}>
        <View style={styles.top}>
          <AppTouchableOpacity
            accessibilityLabel={[title, description, forum.topicCount].filter(Boolean).join(', ')}
            onPress={open}
            style={styles.texts}
          >
            <Text style={global.itemTitle}>{title}</Text>
            {description ? (
              <ShortText lines={2} style={global.itemAltDesc}>
                {description}
              </ShortText>
            ) : null}
            <Text style={global.itemMeta}>{forum.topicCount}</Text>
          </AppTouchableOpacity>
          <AuthWrapper actionOnGuestLogin="hide">
            <ActionSheetButton
              accessibilityLabel={`${t('common:options')}, ${title}`}
              actionButtons={actionButtons}
              object={record}
              color={colors.textIconColor}
              touchableStyle={styles.more}
              headerProps={{ avatarSource: avatar, title: forum.title, onClick: open }}
              renderInnerContent={
                content
                  ? () => (
                      <View style={styles.description}>
                        <RichHtmlText
                          richText={content}
                          limitLines={false}
                          style={global.actionSheetContent}
                          colors={colors}
                        />
                      </View>
                    )
                  : undefined
              }
            />
          </AuthWrapper>
        </View>
        {forum.canSeeSubForums && forum.subForums.length > 0 ? (
          <View style={styles.subForums}>
            <SubForumList subForums={forum.subForums} global={global} colors={colors} />
          </View>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The row has padding at the start alone, so the line under the column runs to the far edge; the
 * menu button and the inner forums keep their own distance from it. The 14 above the picture
 * equals the 14 above the texts and keeps their tops level. 44 by 44 gives the small menu icon
 * enough room for a finger.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingStart: GUTTER },
  avatar: { alignSelf: 'flex-start', marginTop: 14 },
  column: { flex: 1, paddingBottom: 12 },
  top: { flexDirection: 'row' },
  texts: { flex: 1, gap: 4, paddingTop: 14 },
  more: { minWidth: 44, minHeight: 44, marginEnd: 5, alignItems: 'center', justifyContent: 'center' },
  description: { paddingHorizontal: GUTTER, paddingVertical: 12 },
  subForums: { paddingEnd: GUTTER },
});
