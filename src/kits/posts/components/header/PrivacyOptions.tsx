/*
 * Offers the audiences of a post in a sheet, and puts a chosen one into words. Both take the words
 * from the details in the store and request these when they lack them. The sheet shows a spinner
 * while it waits and a row to try again after a failure; the choice goes back to the parent, which
 * also has to close the sheet.
 */
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { Audience } from '@/records/common';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { OptionSheet } from '@/ui/filters/OptionSheet';
import { ListFailure } from '@/ui/lists/ListFailure';

import { activitiesDetailsRequest } from '../../actions';
import { getPrivacyOptions } from '../../selectors';
import { getPrivacyIcon } from './privacyIcons';

interface Props {
  visible: boolean;
  selectedPrivacy?: string;
  onPrivacySelect(choice: { value: Audience; text: string }): void;
  onRequestClose(): void;
  /**
   * Replaces the site's audiences, by key and label, so that the sheet can offer other choices;
   * getIcon then supplies matching icons.
   */
  options?: Readonly<Record<string, string>>;
  getIcon?: typeof getPrivacyIcon;
}

/** The chosen audience in words. What was kept over a restart may be known by its key alone until the site tells. */
export function usePrivacyName({ value, text }: { value: string; text: string }): string {
  const dispatch = useAppDispatch();
  const known = useAppSelector(state => getPrivacyOptions(state)[value]);
  // A text equal to its key marks a choice without words: { value: 'friends', text: 'friends' }
  // asks for the details, { value: 'friends', text: 'My friends' } doesn't.
  const isMissing = text === value && known === undefined;
  useEffect(() => {
    if (isMissing) dispatch(activitiesDetailsRequest());
  }, [dispatch, isMissing]);
  // Words that came with the choice are kept even if the site's differ. The bare key shows until
  // the details arrive, and stays if they don't know it.
  return text === value ? (known ?? text) : text;
}

/** Who may see a post: what the site offers. */
export function PrivacyOptions({
  visible,
  selectedPrivacy,
  onPrivacySelect,
  onRequestClose,
  options,
  getIcon = getPrivacyIcon,
}: Props) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const known = useAppSelector(getPrivacyOptions);
  const choices = Object.entries(options ?? known);
  const { loading: isLoading, errorMessage } = useAppSelector(state => state.activities.details);
  // A closed sheet requests nothing, so a feed that merely holds one causes no traffic.
  const isMissing = visible && choices.length === 0;
  // Kept stable because the effect depends on it; a new function at each render would send the
  // request again each time.
  const load = useCallback(() => void dispatch(activitiesDetailsRequest()), [dispatch]);
  // Runs when the choices turn out to be missing, not after each failure: isMissing stays true
  // then, so the effect rests and only the retry row asks again.
  useEffect(() => {
    if (isMissing) load();
  }, [isMissing, load]);

  return (
    <OptionSheet
      title={t('activities:audience')}
      visible={visible}
      options={choices.map(([value, label]) => ({ value, label, icon: getIcon(value) }))}
      selected={selectedPrivacy}
      onSelect={({ value, label = '' }) => onPrivacySelect({ value: value as Audience, text: label })}
      onHide={onRequestClose}
    >
      {isMissing && isLoading ? <ActivityIndicator color={colors.textIconColor} style={styles.wait} /> : null}
      {isMissing && !isLoading && errorMessage ? <ListFailure t={t} isRow onRetry={load} /> : null}
    </OptionSheet>
  );
}

const styles = StyleSheet.create({ wait: { padding: 20 } });
