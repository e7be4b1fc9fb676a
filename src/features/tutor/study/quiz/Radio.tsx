/*
 * Lays out one answer as a card to press, with its words and picture inside and room for more
 * content under it. It holds no state of its own: the caller passes `isChecked` and decides what a
 * press leads to.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { AnswerCard } from '@/kits/courses/AnswerCard';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  title?: string;
  /**
   * Needed apart from `title`, which may be missing when the answer is just a picture.
   */
  label: string; // spoken
  imageUrl?: string;
  isChecked: boolean;
  isMultiple?: boolean;
  iconType?: 'circle' | 'check';
  /**
   * Gets the opposite of the current `isChecked`, so pressing a checked card reports false, for
   * single choices too; the caller decides whether that clears the answer.
   */
  onChange(isChecked: boolean): void;
  children?: ReactNode; // under the card
}

/** An answer to choose, with words, a picture or both. */
export function Radio(props: Props) {
  const { title, label, imageUrl, isChecked, isMultiple, iconType = 'circle', onChange, children } = props;
  const { global } = useTheme();
  return (
    <View>
      <AnswerCard
        {...{ label, isChecked, isMultiple }}
        mark={iconType === 'circle' ? 'ring' : 'tick'}
        onPress={() => onChange(!isChecked)}
      >
        <View style={styles.content}>
          {title ? <Text style={global.text}>{decodeHtmlEntities(title)}</Text> : null}
          {imageUrl ? (
            <AppImage source={{ uri: imageUrl }} resizeMode="contain" style={styles.picture} />
          ) : null}
        </View>
      </AnswerCard>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  picture: { width: 150, height: 150, marginTop: 10 },
});
