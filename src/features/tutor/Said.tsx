/*
 * Draws the parts of a conversation: a bubble with its author and date, and a foldable area for
 * the answers below it. The two don't know each other; the caller puts bubbles, and a field to
 * write in, into the area through a render function. Only the area has state, and that is whether
 * it is open and whether it was ever opened.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { i18n, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { Path, Svg } from '@/platform/svg';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ShortText } from '@/ui/ShortText';

import { SiteText } from './SiteText';

interface SaidProps {
  name: string;
  picture?: string;
  date: string;
  html: string;
  isAnswer?: boolean; // stands at the other side
}

/** Who has said something, and what, in a bubble. */
export function Said({ name, picture = '', date, html, isAnswer = false }: SaidProps) {
  const { global, colors, calcFontSize } = useTheme();
  // The tip and the bubble are separate views and share this one colour, so that they look like a
  // single shape.
  const fill = isAnswer ? colors.bodyFrontBg : shadeColor(colors.primaryColor, 0.2);
  return (
    <View>
      <View style={[styles.head, isAnswer && styles.mirrored]}>
        <AppAvatar size={40} source={{ uri: picture }} name={name} />
        <View style={[styles.names, isAnswer && styles.atEnd]}>
          <ShortText lines={1} style={global.boldText}>
            {name}
          </ShortText>
          <Text style={global.textMeta}>{formatDate(i18n.language)(date)}</Text>
        </View>
      </View>
      <View style={isAnswer ? styles.answerTip : styles.tip}>
        <Svg width={30} height={10} viewBox="0 0 30 10">
          <Path d="M0.5 10 L10 4 Q11.75 2.4 13.5 4 L23 10 Z" fill={fill} />
        </Svg>
      </View>
      <View style={[styles.bubble, { backgroundColor: fill }]}>
        <SiteText
          html={html}
          style={[global.text, { fontSize: calcFontSize(17), lineHeight: calcFontSize(22) }]}
        />
      </View>
    </View>
  );
}

/**
 * `count` only feeds the number beside the label, and 0 shows none. `onOpen` runs at each opening,
 * not just the first. `children` is a function so that what is inside can fold the area itself,
 * for example after sending.
 */
interface AnswersProps {
  count: number;
  onOpen?(): void;
  children(close: () => void): ReactNode;
}

/** What was answered, and the way to answer. Folded away it stays, for the sake of what is being written. */
export function Answers({ count, onOpen, children }: AnswersProps) {
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  // Goes to true at the first opening and never back. Until then the children aren't mounted and
  // cost nothing; afterwards folding only changes the style, so their state stays.
  const [isDrawn, setDrawn] = useState(false);
  // `isOpen` is still the old value throughout this function. The first press calls `onOpen`,
  // mounts and shows; the second only hides; the third calls `onOpen` again and shows what was
  // already there.
  const toggle = () => {
    if (!isOpen) onOpen?.();
    setDrawn(true);
    setOpen(!isOpen);
  };
  return (
    <>
      <AppTouchableOpacity aria-expanded={isOpen} onPress={toggle} style={styles.toggle}>
        <Text style={[global.boldText, { color: colors.linkColor }]}>
          {t('qna:reply')}
          {count > 0 ? ` (${count})` : ''}
        </Text>
      </AppTouchableOpacity>
      {isDrawn ? (
        <View style={isOpen ? styles.answers : styles.folded}>{children(() => setOpen(false))}</View>
      ) : null}
    </>
  );
}

/**
 * `folded` takes the area out of the layout without unmounting it, and `toggle` keeps the press
 * area at 44 points even for a short word.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  mirrored: { flexDirection: 'row-reverse' },
  names: { flex: 1 },
  atEnd: { alignItems: 'flex-end' },
  tip: { marginStart: 10 },
  answerTip: { marginEnd: 6, alignSelf: 'flex-end' },
  bubble: { padding: 12, borderRadius: 10 },
  answers: { gap: GUTTER },
  folded: { display: 'none' },
  toggle: { minWidth: 44, minHeight: 44, alignSelf: 'flex-end', justifyContent: 'center' },
});
