/*
 * Lays out one option of a question or a form and derives its colours from the choice and the
 * verdict. Container, title and mark each go through HookComponent, which gets a hook's component
 * as Custom and the one from here as Default. The state stays with the list: a press reports the
 * option's index, and the new choice comes back as isSelected. In answer mode the container takes
 * no presses and the verdicts of the record begin to count.
 */
import { type ComponentType, type ReactNode, memo } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { prepareHtml } from '@/common/html';
import { FontWeights } from '@/config/theme/fontWeights';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import type { ExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity, type TouchableProps } from '../buttons/AppTouchableOpacity';
import type { IconRecord } from '../icons/Icon';
import { OptionHtml, type OptionRenderers } from './optionHtml';
import { RadioIcon, ringStyles } from './RadioIcon';

export interface RadioRecord {
  title: string; // may hold HTML
  value?: unknown;
  /**
   * RadioOption draws by its own isSelected prop and doesn't read this one.
   */
  selected?: boolean;
  isRight?: boolean; // of an answered question
  isWrong?: boolean;
}

/** Some screens let a customer's code draw options in its own way. */
export type ChoiceHooks = Partial<
  Pick<
    ExternalCodeSetup['quizAnswersApi'],
    'RadioContainer' | 'RadioDescription' | 'RadioIcon' | 'radioOnPressCallback'
  >
>;

export interface RadioLook {
  answerMode?: boolean;
  multiselect?: boolean;
  numbered?: boolean;
  rowDirection?: 'row' | 'column';
  /**
   * A function is called with the option's index, starting at 0, so one look can style options
   * differently.
   */
  itemStyle?: StyleProp<ViewStyle> | ((index: number) => StyleProp<ViewStyle>);
  textStyle?: StyleProp<TextStyle> | ((index: number, isSelected: boolean) => StyleProp<TextStyle>);
  containerStyle?: StyleProp<ViewStyle>;
  checkedColor?: string;
  uncheckedColor?: string;
  rightColor?: string;
  wrongColor?: string;
  checkedIconColor?: string;
  checkedIcon?: IconRecord;
  uncheckedIcon?: IconRecord;
  iconStyle?: StyleProp<ViewStyle>;
  elevateSelected?: boolean;
  backgroundColor?: string;
}

interface Props extends RadioLook {
  radio: RadioRecord;
  index: number;
  isLast: boolean;
  isSelected: boolean;
  /**
   * Taking the index lets a list pass the same function to all its options. A new function on each
   * render would make memo useless, as it compares props by identity.
   */
  onPress(index: number): void;
  renderers: OptionRenderers;
  hooks?: ChoiceHooks;
}

/**
 * These stand outside the component, so options without icons of their own share the same two
 * objects in every render.
 */
const tickedIcon = { fontIconName: 'check', weight: 200 };
const emptyIcon = { fontIconName: 'circle', weight: 400 };

/**
 * The opacity comes before the spread, so a caller's activeOpacity would win. Both boxes are
 * defined at the top level because a component created during a render is a new type each time,
 * and React would mount the whole option again.
 */
const PressableBox = (props: TouchableProps) => <AppTouchableOpacity activeOpacity={0.9} {...props} />;
/**
 * Takes only what it shows and drops onPress, so an answered option can't be changed. It still has
 * its role and its checked state for screen readers, and is marked as disabled.
 */
const PlainBox = ({ style, role, 'aria-checked': isChecked, children }: TouchableProps) => (
  <View role={role} aria-checked={isChecked} aria-disabled style={style}>
    {children}
  </View>
);

interface ContainerProps {
  Component: ComponentType<TouchableProps>;
  onPress(): void;
  selected: boolean;
  multiselect: boolean;
  numbered: boolean;
  styles: { container: StyleProp<ViewStyle> };
  children?: ReactNode;
}

/**
 * Component decides whether the option can be pressed; the role and the checked state are set here
 * for both kinds. Options that can be chosen together are checkboxes, the others radios.
 */
const Container = ({ Component, onPress, selected, multiselect, styles: look, children }: ContainerProps) => (
  <Component
    onPress={onPress}
    role={multiselect ? 'checkbox' : 'radio'}
    aria-checked={selected}
    style={look.container}
  >
    {children}
  </Component>
);

interface DescriptionProps {
  /**
   * RadioOption has already run the title through prepareHtml.
   */
  description: string;
  baseFontStyle: StyleProp<TextStyle>;
  renderers: OptionRenderers;
  styles: { containerStyle?: StyleProp<ViewStyle>; colors: ThemeColors };
}

const Description = ({ description, baseFontStyle, renderers, styles: look }: DescriptionProps) => (
  <View style={[styles.description, look.containerStyle]}>
    <OptionHtml html={description} textStyle={baseFontStyle} renderers={renderers} />
  </View>
);

/** One option of a list: number, title, mark. */
export const RadioOption = memo(function RadioOption(props: Props) {
  const { radio, index, isSelected, isLast, renderers, hooks, onPress, answerMode = false } = props;
  const {
    multiselect = false,
    numbered = false,
    elevateSelected,
    itemStyle,
    textStyle,
    checkedIconColor,
  } = props;
  const { rightColor, wrongColor, uncheckedColor, iconStyle, containerStyle, backgroundColor } = props;
  const { checkedIcon = tickedIcon, uncheckedIcon = emptyIcon } = props;
  const { global, colors } = useTheme();

  // Verdicts count in answer mode only: a record with isRight true looks like any other option
  // while the question is still open.
  const isRight = answerMode && Boolean(radio.isRight);
  const isWrong = answerMode && Boolean(radio.isWrong);
  // The first colour that is set wins: wrong, right, then chosen or not. For a chosen right option
  // with rightColor green and checkedColor blue the list is [false, green, blue], which gives
  // green; without a rightColor it gives blue. If none is set the result is undefined: the title
  // keeps the colour of its other styles and the mark takes the theme's text colour.
  const color = [
    isWrong && wrongColor,
    isRight && rightColor,
    isSelected ? props.checkedColor : uncheckedColor,
  ].find(Boolean) as string | undefined;
  const isRaised = Boolean(elevateSelected) && isSelected;
  // The order matters: textStyle can replace the colour found above, and a raised option is
  // semi-bold whatever textStyle says.
  const baseFontStyle = [
    global.textAlt,
    color !== undefined && { color },
    typeof textStyle === 'function' ? textStyle(index, isSelected) : textStyle,
    isRaised && { fontWeight: FontWeights.semiBold },
  ];
  // Only the column has the background colour and drops the margin below its last option; options
  // in a row keep theirs. itemStyle comes after both and can override them, but not the shadow of
  // a raised option.
  const container = [
    props.rowDirection === 'row'
      ? styles.inRow
      : [styles.inColumn, { backgroundColor: backgroundColor ?? 'transparent' }, isLast && styles.last],
    typeof itemStyle === 'function' ? itemStyle(index) : itemStyle,
    isRaised && styles.raised,
  ];
  // A chosen ring doesn't follow checkedColor. Its border grows to 8, and as the ring is 25 wide,
  // a hole of 25 - 2 * 8 = 9 is left in the middle.
  const ringColor = checkedIconColor ?? colors.primaryColor;
  return (
    <HookComponent
      Custom={hooks?.RadioContainer}
      Default={Container}
      Component={answerMode ? PlainBox : PressableBox}
      onPress={() => onPress(index)}
      selected={isSelected}
      multiselect={multiselect}
      numbered={numbered}
      styles={{ container }}
      style={container}
      index={index}
      color={color}
    >
      {numbered ? <Text style={[baseFontStyle, styles.number]}>{`${index + 1}.`}</Text> : null}
      <HookComponent
        Custom={hooks?.RadioDescription}
        Default={Description}
        index={index}
        color={color}
        styles={{ containerStyle, colors }}
        baseFontStyle={baseFontStyle}
        description={prepareHtml(radio.title)}
        renderers={renderers}
      />
      <HookComponent
        Custom={hooks?.RadioIcon}
        Default={RadioIcon}
        multiselect={multiselect}
        selected={isSelected}
        color={color ?? colors.textColor}
        checkedIcon={checkedIcon}
        uncheckedIcon={uncheckedIcon}
        multipleChoiceIcon={isSelected ? checkedIcon : uncheckedIcon}
        isWrong={isWrong}
        isRight={isRight}
        radio={radio}
        styles={{
          iconStyle,
          wrongColor,
          rightColor,
          radio: ringStyles.ring,
          borderColor: colors.textIconColor,
          uncheckedColor,
          selectedStyleSingle: { borderWidth: 8, borderColor: ringColor },
          selectedStyleMultiple: isSelected ? { tintColor: checkedIconColor } : undefined,
          iconColor: checkedIconColor,
        }}
      />
    </HookComponent>
  );
});

/**
 * The description starts from a basis of 0% and grows, so it fills what the number and the mark
 * leave, and long titles wrap. A raised option needs both kinds of shadow, elevation for Android
 * and the shadow values for iOS; its zIndex keeps the next options from covering it.
 */
const styles = StyleSheet.create({
  number: { marginEnd: 4 }, // a space at the end of a text stands on its wrong side where the app runs right to left
  inRow: { flexDirection: 'row', marginEnd: 20, marginBottom: 10 },
  inColumn: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 54,
    borderRadius: 10,
    marginBottom: 10,
  },
  last: { marginBottom: 0 },
  raised: {
    zIndex: 1,
    elevation: 2,
    shadowColor: '#000',
    shadowOpacity: 0.14,
    shadowRadius: 10,
    shadowOffset: { width: 0, height: 8 },
  },
  description: { flexGrow: 1, flexShrink: 1, flexBasis: '0%', justifyContent: 'center', marginEnd: 4 },
});
