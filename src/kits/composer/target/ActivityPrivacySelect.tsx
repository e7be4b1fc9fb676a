/*
 * Draws the chips with which a member chooses where a post goes and who sees it. The target and
 * the privacy are state of this component, started from the props and reported to the form through
 * callbacks, while the group stays with the form and only passes through. The target decides which
 * second chip is mounted: the audience for the profile, or GroupSelect for a group. The sheets for
 * target and privacy share one state, and GroupSelect runs its own.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { getPostInIcon, getPrivacyIcon } from '@/kits/posts/components/header/privacyIcons';
import { PrivacyOptions, usePrivacyName } from '@/kits/posts/components/header/PrivacyOptions';
import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import type { Audience } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { ChipArrow } from '@/ui/filters/ActiveSubFilter';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Label } from '@/ui/filters/Label';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import { type GlyphRecord, Icon } from '@/ui/icons/Icon';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { GroupSelect } from './GroupSelect';

export type PostTarget = 'profile' | 'group';
export interface Privacy {
  value: Audience;
  text: string;
}

/**
 * initialPrivacy and initialPostIn count on the first render only; changing them later doesn't
 * move the selection. group is read on each render.
 */
interface Props {
  onSelectPostIn?(target: PostTarget): void;
  onSelectPrivacy(value: Audience): void;
  onGroupSelected?(group?: GroupRecord): void;
  initialPrivacy: Privacy;
  initialPostIn?: PostTarget;
  group?: GroupRecord | null; // the form's own choice
  disableSelection?: boolean;
  groupComponentEnabled?: boolean;
  isPrivacyDisabled?: boolean; // the form shows it elsewhere, as the group
  isGroupDisabled?: boolean;
  hookApi?: 'addActivityScreenApi';
}

interface ChipProps {
  icon?: GlyphRecord;
  label: string;
  disabled?: boolean;
  onPress(): void;
}

const Chip = ({ icon, label, disabled, onPress }: ChipProps) => {
  const { colors } = useTheme();
  return (
    <FilterLink disabled={disabled} aria-haspopup="dialog" onPress={onPress}>
      {icon ? <Icon icon={icon} size={20} tintColor={colors.textIconColor} styles={styles.icon} /> : null}
      <Label>{label}</Label>
      <ChipArrow />
    </FilterLink>
  );
};

/** Gives what a button does: it shows the places to post in, or hides them. */
export type ToggleOptions = (isShown: boolean) => () => void;

/**
 * togglePostInOptions is called while rendering and returns the handler: togglePostInOptions(true)
 * opens nothing until the chip is pressed.
 */
interface PostInProps {
  disableSelection?: boolean;
  togglePostInOptions: ToggleOptions;
  icon?: GlyphRecord;
  label: string;
}

/**
 * With disableSelection the chip disappears, whereas GroupSelect gets the same flag as disabled
 * and stays in the row.
 */
const PostInComponent = ({ disableSelection, togglePostInOptions, icon, label }: PostInProps): ReactNode =>
  disableSelection ? null : <Chip icon={icon} label={label} onPress={togglePostInOptions(true)} />;

/** Where something is posted: the own profile, with its audience, or a group. */
export function ActivityPrivacySelect(props: Props) {
  const { onSelectPostIn, onSelectPrivacy, onGroupSelected, disableSelection } = props;
  const { groupComponentEnabled, isPrivacyDisabled = false, hookApi } = props;
  const { global, colors } = useTheme();
  const [privacy, setPrivacy] = useState(props.initialPrivacy);
  const privacyName = usePrivacyName(privacy);
  const [target, setTarget] = useState<PostTarget>(props.initialPostIn ?? 'profile');
  // One value for both sheets, so they can't be open together: setting one replaces the other, and
  // null closes either.
  const [open, setOpen] = useState<'target' | 'privacy' | null>(null);
  const close = () => setOpen(null);

  const isProfile = target === 'profile';
  // One number drives both chips, 1 for the profile and 0 for a group. At 0.25 the privacy chip
  // would have opacity 0.25 and the group chip 0.75.
  const onProfile = useSharedValue(isProfile ? 1 : 0);
  // The chip that leaves is unmounted at once by the conditions below, so what is seen of these
  // 400 ms is the new chip fading in.
  useEffect(() => {
    onProfile.set(withTiming(isProfile ? 1 : 0, { duration: 400, easing: Easing.out(Easing.quad) }));
  }, [onProfile, isProfile]);
  const privacyStyle = useAnimatedStyle(() => ({ opacity: onProfile.get() }));
  const groupStyle = useAnimatedStyle(() => ({ opacity: 1 - onProfile.get() }));

  // Without groupComponentEnabled the sheet still opens, with the profile as its one option.
  const targets: PostTarget[] = groupComponentEnabled ? ['profile', 'group'] : ['profile'];
  const options = targets.map(value => ({
    value,
    text: t(`actionModal:${value}`),
    icon: getPostInIcon(value),
  }));
  // PostInComponent reads four of the props given to HookComponent; the theme, the colours and the
  // styles are there for a Custom component from the hook API.
  return (
    <View style={styles.row}>
      <HookComponent
        Custom={getHookApiByName(hookApi)?.PostInComponent}
        Default={PostInComponent}
        disableSelection={disableSelection}
        togglePostInOptions={isShown => () => setOpen(isShown ? 'target' : null)}
        globalStyles={global}
        colors={colors}
        styles={styles}
        icon={getPostInIcon(target)}
        label={t(`actionModal:${target}`)}
      />
      {isPrivacyDisabled || !isProfile ? null : (
        <Animated.View style={privacyStyle}>
          <Chip icon={getPrivacyIcon(privacy.value)} label={privacyName} onPress={() => setOpen('privacy')} />
        </Animated.View>
      )}
      {isProfile || props.isGroupDisabled ? null : (
        <Animated.View style={groupStyle}>
          <GroupSelect
            group={props.group ?? null}
            onGroupSelected={onGroupSelected}
            disabled={disableSelection}
          />
        </Animated.View>
      )}
      <OptionsModal
        visible={open === 'target'}
        options={options}
        selectedOption={target}
        onRequestClose={close}
        renderHeader={() => (
          <BottomSheetHeader title={t('activities:postIn')} global={global} onClose={close} />
        )}
        onSelect={({ value }) => {
          // The form hears of the target first and then that no group is chosen. That happens on
          // each selection, even of the same target, so a group picked earlier doesn't outlast it.
          setTarget(value);
          onSelectPostIn?.(value);
          onGroupSelected?.(undefined);
        }}
      />
      <PrivacyOptions
        visible={open === 'privacy'}
        selectedPrivacy={privacy.value}
        onRequestClose={close}
        onPrivacySelect={choice => {
          // The state keeps the whole choice, as the chip needs its name, while the form gets just
          // the value.
          close();
          setPrivacy(choice);
          onSelectPrivacy(choice.value);
        }}
      />
    </View>
  );
}

/**
 * These styles also go to a Custom component, so renaming a key can break hook code as well as the
 * chips here.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { marginEnd: 5 },
});
