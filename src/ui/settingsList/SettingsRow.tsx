import { type ComponentType, useRef } from 'react';
import {
  ActivityIndicator,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Switch,
  Text,
  TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { type GlyphRecord, Icon } from '../icons/Icon';
import { useLargeLetters } from '../sharedHooks/useLargeLetters';
import { wholeWordScale } from '../wholeWords';
import { leastTitleScale } from './OneTitleSize';
import type { ItemProps } from './SettingsListItem';

/** What the rows of one list have in common. */
export interface RowSettings {
  backgroundColor: string;
  borderColor: string;
  defaultItemSize: number;
  defaultTitleStyle: StyleProp<TextStyle>;
  titleScale: number; // how far the titles grow with the member's letters, all alike
  defaultTitleInfoPosition?: string;
  colors?: ThemeColors;
  TabTitleComponent?: ComponentType<never> | null;
  TabArrowComponent?: ComponentType<never> | null;
}

interface Props {
  index: number;
  row: ItemProps;
  list: RowSettings;
}

const arrow: GlyphRecord = { fontIconName: 'angle-right', weight: 400 };

interface TitleProps {
  index: number;
  title?: string;
  scale: number;
  styles: { title: StyleProp<TextStyle> };
}

const TitleComponent = ({ title, scale, styles: given }: TitleProps) => (
  <Text maxFontSizeMultiplier={scale} android_hyphenationFrequency="normal" style={given.title}>
    {title}
  </Text>
);

/** What a row leaves for its title, beside the margins of its card, icon, arrow and facts. */
const roomFor = ({ icon, rightSideContent }: ItemProps, width: number) =>
  width - (icon ? 145 : 110) - (rightSideContent ? 90 : 0);

/** Large letters grow only as far as the longest word of all titles fits its line. */
export const titleScaleOf = (
  rows: readonly ItemProps[],
  usual: StyleProp<TextStyle>,
  width: number,
): number =>
  Math.max(
    leastTitleScale,
    Math.min(
      ...rows.map(row => {
        const { fontSize = 17 } = StyleSheet.flatten(row.titleStyle ?? usual) ?? {};
        return wholeWordScale(row.title ?? '', roomFor(row, width), fontSize);
      }),
    ),
  );

interface ArrowProps {
  tintColor?: string;
  icon: GlyphRecord;
  styles: { arrow: StyleProp<ViewStyle> };
}
const IconComponent = ({ tintColor, icon, styles: given }: ArrowProps) => (
  <Icon icon={icon} tintColor={tintColor} styles={given.arrow as StyleProp<ImageStyle>} />
);

function AuthFields({ row, list }: Omit<Props, 'index'>) {
  const password = useRef<TextInput>(null);
  return (
    <View style={[styles.titleBox, styles.apart, row.titleBoxStyle]}>
      {row.icon}
      <View style={styles.fields}>
        <View style={[styles.firstField, { borderBottomColor: list.borderColor }]}>
          <TextInput
            aria-label="username"
            placeholder="username"
            autoCapitalize="none"
            autoComplete="username"
            returnKeyType="next"
            onSubmitEditing={() => password.current?.focus()}
            {...row.authPropsUser}
            style={[styles.field, row.authPropsUser?.style]}
          />
        </View>
        <TextInput
          ref={password}
          aria-label="password"
          placeholder="password"
          autoCapitalize="none"
          autoComplete="current-password"
          secureTextEntry
          returnKeyType="go"
          onSubmitEditing={() => row.onPress?.()}
          {...row.authPropsPW}
          style={[styles.field, row.authPropsPW?.style]}
        />
      </View>
    </View>
  );
}

function Title({ index, row, list, isColumn }: Props & { isColumn: boolean }) {
  const { colors } = useTheme();
  const ownStyle = row.titleStyle ?? list.defaultTitleStyle;
  if (row.isEditable)
    return (
      <>
        <Text style={[ownStyle, !isColumn && styles.title]}>{row.title}</Text>
        <TextInput
          aria-label={row.title}
          value={row.value}
          placeholder={row.placeholder}
          onChangeText={row.onTextChange}
          style={row.editableTextStyle ?? styles.editable}
        />
      </>
    );
  return (
    <>
      <HookComponent
        Custom={list.TabTitleComponent}
        Default={TitleComponent}
        index={index}
        title={row.title}
        scale={list.titleScale}
        styles={{
          title: [ownStyle, !isColumn && (row.titleInfoComponent ? styles.shortened : styles.title)],
        }}
      />
      {row.titleInfo ? (
        <Text
          style={[
            row.rightSideStyle ?? (!isColumn && [styles.centred, styles.fact]),
            { color: colors.descLightTextColor },
            row.titleInfoStyle,
          ]}
        >
          {row.titleInfo}
        </Text>
      ) : (
        row.titleInfoComponent
      )}
    </>
  );
}

function Arrow({ row, list }: Omit<Props, 'index'>) {
  const { colors } = useTheme();
  if (row.arrowIcon) return row.arrowIcon;
  if (row.hasNavArrow === false) return null;
  return (
    <HookComponent
      Custom={list.TabArrowComponent}
      Default={IconComponent}
      tintColor={row.arrowTint ?? colors.textIconColor}
      icon={arrow}
      styles={{ arrow: [styles.centred, row.arrowStyle, styles.arrow] }}
    />
  );
}

function RowContent({ index, row, list }: Props) {
  const { colors } = list;
  const isLarge = useLargeLetters();
  const isColumn =
    (row.titleInfoPosition ?? list.defaultTitleInfoPosition) === 'Bottom' ||
    (isLarge && Boolean(row.titleInfo));
  const title = <Title index={index} row={row} list={list} isColumn={isColumn} />;
  const boxStyle = isColumn
    ? styles.column
    : row.titleInfoComponent
      ? [styles.row, isLarge && styles.wrapped]
      : undefined;
  return (
    <View style={styles.content}>
      {row.icon ? <View style={styles.icon}>{row.icon}</View> : <View style={styles.noIcon} />}
      <View
        style={row.titleBoxStyle ?? [styles.titleBox, { minHeight: row.itemHeight ?? list.defaultItemSize }]}
      >
        {boxStyle ? <View style={boxStyle}>{title}</View> : title}
        {row.rightSideContent}
        {row.hasSwitch ? (
          <Switch
            accessibilityLabel={row.title} // Android's switch knows no "aria-label"
            {...(colors && {
              trackColor: { true: colors.highlightColor, false: colors.borderColor },
              thumbColor: colors.primaryButtonColor,
              activeThumbColor: colors.primaryButtonColor, // browsers have one of their own
            })}
            {...row.switchProps}
            value={row.switchState}
            onValueChange={isOn => row.switchOnValueChange?.(isOn)}
            style={[styles.centred, styles.fact]}
          />
        ) : null}
        {row.loading ? <ActivityIndicator style={styles.spinner} /> : null}
        <Arrow row={row} list={list} />
      </View>
    </View>
  );
}

/** One row. Where it holds a control of its own, a screen reader stops at that instead of the row. */
export function SettingsRow({ index, row, list }: Props) {
  const press = row.loading || row.isAuth ? undefined : row.onPress;
  const holdsControls = Boolean(row.hasSwitch || row.isEditable || row.isAuth);
  const isButton = !holdsControls && Boolean(row.onPress ?? row.onLongPress);
  return (
    <AppTouchableOpacity
      accessible={isButton}
      role={isButton ? 'button' : undefined}
      aria-busy={row.loading}
      activeOpacity={isButton ? 0.5 : 1}
      onPress={press && (() => press())}
      onLongPress={row.onLongPress && (() => row.onLongPress?.())}
      style={[row.containerStyle, { backgroundColor: row.backgroundColor ?? list.backgroundColor }]}
    >
      <View style={row.itemBoxStyle ?? styles.itemBox}>
        {row.isAuth ? (
          <AuthFields row={row} list={list} />
        ) : (
          <RowContent index={index} row={row} list={list} />
        )}
      </View>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  itemBox: { flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', marginStart: 18 },
  icon: { marginEnd: 15 },
  noIcon: { width: 5 },
  titleBox: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: 14, paddingEnd: 15 },
  apart: { marginStart: 18 },
  column: { flex: 1, flexDirection: 'column', justifyContent: 'center' },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 12 },
  wrapped: { flexWrap: 'wrap' },
  title: { flex: 1, minWidth: 0, alignSelf: 'center' }, // a long word breaks, in browsers too
  shortened: { flexShrink: 1, minWidth: 0 }, // leaves what stands after it, and the arrow, in sight
  centred: { alignSelf: 'center' },
  fact: { marginStart: 12 },
  editable: { flex: 1, textAlign: 'right', marginEnd: 15 },
  arrow: { width: 28, height: 28 },
  spinner: { marginEnd: 15 },
  fields: { flex: 1, paddingStart: 5 },
  firstField: { borderBottomWidth: StyleSheet.hairlineWidth },
  field: { height: 30 },
});
