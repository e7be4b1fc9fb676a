/*
 * Draws one row with a title and a round mark, in the colours that the caller passes in. It keeps
 * no state: the caller says whether the card is chosen and hears of taps, and the colours and
 * weights follow from that flag.
 */
import { StyleSheet, Text } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

export interface CardColors {
  card: string;
  /**
   * If left out, a card that isn't chosen gets no colour of its own and keeps that of
   * global.siteTitle.
   */
  text?: string;
  chosenText: string;
  mark: string;
  chosenMark: string;
}

interface Props {
  title: string;
  isChosen: boolean;
  colors: CardColors;
  onPress(): void;
}

/** One choice of several, such as a site. */
export function ChoiceCard({ title, isChosen, colors, onPress }: Props) {
  const { global } = useTheme();
  const color = isChosen ? colors.chosenText : colors.text;
  // Assistive technology learns the state from aria-checked, as the mark has no text. The chosen
  // style stands last, so that its font weight wins over the one in siteTitle.
  return (
    <AppTouchableOpacity
      role="radio"
      aria-checked={isChosen}
      accessibilityLabel={title}
      onPress={onPress}
      style={[styles.card, { backgroundColor: colors.card }]}
    >
      <Text style={[global.siteTitle, styles.name, color ? { color } : null, isChosen && styles.chosen]}>
        {title}
      </Text>
      <Icon
        icon={{ fontIconName: 'circle', weight: isChosen ? 100 : 400 }}
        tintColor={isChosen ? colors.chosenMark : colors.mark}
      />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: GUTTER,
    marginBottom: GUTTER / 2.5,
    borderRadius: 12,
  },
  name: { flex: 1, marginEnd: 15 },
  chosen: { fontWeight: FontWeights.semiBold },
});
