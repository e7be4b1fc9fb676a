import { useRef } from 'react';
import { StyleSheet, Text, type View } from 'react-native';

import { isColorDark, readableOn } from '@/common/colors';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { isTabletOrIPad } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import { fromStart, openPicker, type PickedItem } from './picker';
import type { Reaction } from './useReaction';

interface Props {
  item: PickedItem;
  reaction: Reaction;
  size?: 'small' | 'large';
  lightMode?: boolean; // over a dark picture
  whose?: string; // spoken, where several stand on one page
  isWord?: boolean; // without a picture, like the other words below a comment
}

export const reactionSizes = {
  small: { icon: 24, label: 15, gap: 5 },
  large: { icon: 28, label: 18, gap: 7 },
};
const holdTime = 300; // ms

/** A tap likes, or takes it back; holding it opens the site's other reactions. Its row is a `pickerRow`. */
export function ReactionView(props: Props) {
  const { item, reaction, size = 'small', lightMode = false, isWord = false, whose } = props;
  const { current, isGiven, isEmotional, button, emotions } = reaction;
  const { global, colors } = useTheme();
  const target = useRef<View>(null);
  const { icon, label, gap } = reactionSizes[size];

  const idle = lightMode ? 'white' : colors.textIconColor;
  const active = lightMode ? idle : colors.linkColor;
  const own = current?.text_color;
  const tint = own ? (lightMode ? own : readableOn(own, colors.bodyFrontBg)) : isGiven ? active : idle;
  const word = isGiven || lightMode ? tint : colors.textColor; // more contrast than icons need
  const text =
    current?.icon_text ||
    (isEmotional && button?.text ? decodeHtmlEntities(button.text) : t('activities:like'));

  /** Without a touch for who can't hold the button. */
  const open = (touch?: { pageX: number; pageY: number }) =>
    target.current?.measureInWindow((x, y, width) => {
      const { pageX, pageY } = touch ?? { pageX: x + width / 2, pageY: y };
      openPicker({
        item,
        anchor: { x: isTabletOrIPad() ? fromStart(pageX) - width / 4 : 20 + fromStart(x, width) / 3, y },
        touch: { x: pageX, y: pageY },
        isTouched: touch !== undefined,
        lightMode,
        emotions,
        pick: reaction.choose,
      });
    });
  return (
    <AppTouchableOpacity
      ref={target}
      aria-label={whose ? `${text}, ${whose}` : undefined}
      aria-pressed={isGiven}
      delayLongPress={holdTime}
      onLongPress={isEmotional ? ({ nativeEvent }) => open(nativeEvent) : undefined}
      accessibilityActions={isEmotional ? [{ name: 'more', label: t('reaction:title') }] : undefined}
      onAccessibilityAction={() => open()}
      onPress={reaction.toggle}
      style={styles.button}
    >
      {isWord ? null : current ? (
        <ReactionIcon icon={current} style={{ width: icon, height: icon, marginEnd: gap }} />
      ) : (
        <Icon
          icon={{ fontIconName: (isEmotional && button?.icon) || 'thumbs-up', weight: 400 }}
          size={icon}
          tintColor={tint}
          styles={{ marginEnd: gap }}
        />
      )}
      <Text
        style={[
          global.activityButtonLabel,
          !isWord && { fontSize: label },
          { color: lightMode && isColorDark(word) ? 'white' : word },
        ]}
      >
        {text}
      </Text>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingEnd: 8 },
});
