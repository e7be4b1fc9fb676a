/*
 * Fills the top of a bottom sheet with one pressable row: a picture, then either the caller's own
 * content or a title above a description. BottomSheetHeader gets the row through renderContent and
 * an empty title, so the words appear once, in the row. Both texts go through plain before they
 * are drawn. A press anywhere on the row closes the sheet and then runs the caller's handler.
 */
import type { ReactNode, Ref } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

import { AppAvatar, type AvatarSource } from '../avatars/AppAvatar';
import { BottomSheetHeader } from '../sheets/BottomSheetHeader';

export interface ActionSheetHeaderProps {
  closeBottomSheet?(): void;
  avatarSource?: AvatarSource;
  /**
   * Drawn after the avatar, not in place of it: when both are given, both show.
   */
  renderImage?(): ReactNode;
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Gets two lines when it stands alone, one line when there is a title above it.
   */
  description?: string;
  /**
   * Takes the place of title and description together. If it returns null or undefined, they are
   * drawn after all.
   */
  renderHtml?(): ReactNode;
  onClick?(): void;
  setRef?: Ref<View>;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** Titles may hold simple HTML; a line of a sheet shows its words. */
const plain = (text: string) => decodeHtmlEntities(stripHTMLTags(text)).trim();

export function ActionSheetHeader(props: ActionSheetHeaderProps) {
  const { closeBottomSheet, avatarSource, renderImage, title, description, renderHtml, onClick, global } =
    props;
  // The sheet is told to close before onClick starts. Either may be absent, and without both a
  // press has no effect.
  const press = () => {
    closeBottomSheet?.();
    onClick?.();
  };
  return (
    <BottomSheetHeader
      ref={props.setRef}
      title=""
      global={global}
      colors={props.colors}
      containerStyle={styles.header}
      onClose={closeBottomSheet}
      renderContent={() => (
        <Pressable role="button" onPress={press} style={styles.row}>
          {avatarSource ? <AppAvatar size={40} source={avatarSource} style={styles.avatar} /> : null}
          {renderImage?.()}
          {renderHtml?.() ?? (
            <View style={styles.texts}>
              {title ? (
                <Text numberOfLines={1} style={[global.actionSheetHeaderTitle, props.titleStyle]}>
                  {plain(title)}
                </Text>
              ) : null}
              {description ? (
                <Text
                  numberOfLines={title ? 1 : 2}
                  style={[global.itemDesc, global.actionSheetHeaderContent, styles.description]}
                >
                  {plain(description)}
                </Text>
              ) : null}
            </View>
          )}
        </Pressable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  header: { paddingVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center' },
  avatar: { marginEnd: 10 },
  texts: { flex: 1 },
  description: { flex: 0, marginStart: 0 }, // beneath the title, which has no margin
});
