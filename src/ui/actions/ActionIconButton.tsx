/*
 * Draws an action as a round icon and runs it when pressed, after a question if the spec has a
 * confirmation title. Running calls the spec's function with the item, dispatches what comes back
 * and starts the loading state. That state blocks further presses and is handed to the face, which
 * a hook may replace with its own component.
 */
import { StyleSheet } from 'react-native';

import { inWords, t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import type { ActionButtonSpec } from './actionButtonSpec';
import { RoundIconButton, type RoundIconButtonProps } from './RoundIconButton';
import { useButtonLoading } from './useButtonLoading';

interface Props<T> extends Omit<RoundIconButtonProps, 'button' | 't' | 'loading'> {
  button: ActionButtonSpec<T>;
  object: T;
  error?: unknown;
}

/** Does what its record says with one press, and spins until the item has changed. */
export function ActionIconButton<T>({ object, error, ...face }: Props<T>) {
  // Read from `face` without being taken out of it, so the drawn component gets them too.
  const { button, withLabel } = face;
  const dispatch = useAppDispatch();
  const stored = useAppSelector(state => button.getError?.(state));
  const [loading, startLoading] = useButtonLoading(button.label, error || stored);
  const run = () => {
    const result = button.doFunction?.(object);
    // A function that returns nothing has done its work itself; useDispatch stops the dispatch
    // only when it is exactly false.
    if (button.useDispatch !== false && result) dispatch(result as never);
    // Going to another screen is no change of the item to wait for.
    if (!button.isNavigation) startLoading();
  };
  const press = () => {
    if (loading) return undefined;
    if (!button.confirmationTitle) return run();
    // Cancel has no handler: nothing has run by then, so there is nothing to undo.
    return dialogs.alert(button.confirmationTitle, button.confirmationContent, [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:confirm'), onPress: run },
    ]);
  };
  return (
    <AppTouchableOpacity
      accessibilityLabel={button.label ? inWords(button.label) : undefined}
      aria-busy={loading}
      activeOpacity={0.9}
      onPress={press}
      style={withLabel && styles.labelled}
    >
      <HookComponent
        Custom={getHookApiByName('profileScreenHooksApi')?.ActionButton}
        Default={RoundIconButton}
        {...face}
        object={object}
        loading={loading}
        t={t}
      />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({ labelled: { width: 80, alignItems: 'center' } });
