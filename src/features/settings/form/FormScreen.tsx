/*
 * Frames a settings form: header with save button, scrolling content, and what stands in while
 * there is no data. The form's state from the store decides what is shown, while the screen that
 * uses this supplies the fields and the functions to load and save. It loads once on mounting and
 * asks before unsaved changes are left.
 */
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { FormScrollView } from '@/ui/FormScrollView';
import { SaveButton } from '@/ui/header/SaveButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import { ListFailure } from '@/ui/lists/ListFailure';

import type { SettingsForm } from './formSlice';

export interface FormScreenProps {
  navigation: BackButtonOptions['navigation'];
}

interface Props extends FormScreenProps {
  title: string;
  form: SettingsForm;
  load(): void;
  save(): void;
  isSaveDisabled?: boolean;
  isUnsaved: boolean; // asks before the member leaves
  /**
   * Shown until there is data or a failure, so also in the first render, before loading has begun.
   */
  waiting: ReactNode;
  backgroundColor?: string;
  children: ReactNode;
}

/** A form of the account settings, saved from its header. */
export function FormScreen(props: Props) {
  const { navigation, title, form, load, save, isSaveDisabled = false } = props;
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  // While a save is running, the guard is given another kind than for changes not yet sent.
  useLeaveGuard(props.isUnsaved, form.updateInProgress ? 'sending' : 'profile');
  // Also when an earlier visit has loaded it: who may see what can have been changed on the web since.
  const firstLoad = useEffectEvent(load);
  useEffect(() => firstLoad(), []);
  // Counts as failed only without data. When loading again fails, the fields already present stay
  // on screen, as the check for data comes first below.
  const hasFailed = !form.data && !form.loading && form.error !== null;
  return (
    <View style={global.settingsPage}>
      <SettingsHeader
        title={title}
        navigation={navigation}
        right={
          form.data ? (
            <SaveButton isSaving={form.updateInProgress} isDisabled={isSaveDisabled} save={save} />
          ) : undefined
        }
      />
      <FormScrollView
        extraScrollHeight={20}
        showsVerticalScrollIndicator={false}
        style={{ backgroundColor: props.backgroundColor ?? colors.bodyFrontBg }}
        contentContainerStyle={{ paddingBottom: correctBottomSafeArea(insets.bottom) + 10 }}
      >
        {form.data ? props.children : hasFailed ? <ListFailure t={t} onRetry={load} /> : props.waiting}
      </FormScrollView>
    </View>
  );
}
