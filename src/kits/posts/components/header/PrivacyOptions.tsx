import { useCallback, useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { SelectListItem } from '@/ui/inputs/SelectListItem';
import { ListFailure } from '@/ui/lists/ListFailure';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { activitiesDetailsRequest } from '../../actions';
import { getPrivacyOptions } from '../../selectors';
import { getPrivacyIcon } from './privacyIcons';

interface Props {
  visible: boolean;
  selectedPrivacy?: string;
  onPrivacySelect(choice: { value: string; text: string }): void;
  onRequestClose(): void;
  options?: Readonly<Record<string, string>>;
  getIcon?: typeof getPrivacyIcon;
}

/** The chosen audience in words. What was kept over a restart may be known by its key alone until the site tells. */
export function usePrivacyName({ value, text }: { value: string; text: string }): string {
  const dispatch = useAppDispatch();
  const known = useAppSelector(state => getPrivacyOptions(state)[value]);
  const isMissing = text === value && known === undefined;
  useEffect(() => {
    if (isMissing) dispatch(activitiesDetailsRequest());
  }, [dispatch, isMissing]);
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
  const { global, colors, baseFontStyle } = useTheme();
  const dispatch = useAppDispatch();
  const known = useAppSelector(getPrivacyOptions);
  const choices = Object.entries(options ?? known);
  const { loading: isLoading, errorMessage } = useAppSelector(state => state.activities.details);
  const isMissing = visible && choices.length === 0;
  const load = useCallback(() => void dispatch(activitiesDetailsRequest()), [dispatch]);
  useEffect(() => {
    if (isMissing) load();
  }, [isMissing, load]);

  return (
    <ChoiceSheet
      visible={visible}
      onHide={onRequestClose}
      bar={<BottomSheetHeader title={t('activities:audience')} global={global} onClose={onRequestClose} />}
    >
      {isMissing && isLoading ? <ActivityIndicator color={colors.textIconColor} style={styles.wait} /> : null}
      {isMissing && !isLoading && errorMessage ? <ListFailure t={t} isRow onRetry={load} /> : null}
      {choices.map(([value, text]) => {
        const isSelected = value === selectedPrivacy;
        const color = isSelected ? colors.linkColor : colors.textColor;
        return (
          <SelectListItem
            key={value}
            title={text}
            titleStyle={[baseFontStyle(16), { color }]}
            containerStyle={{ marginStart: 12, marginEnd: 18 }}
            isSelected={isSelected}
            leftIcon={<Icon icon={getIcon(value)} size={22} tintColor={color} />}
            rightIcon={
              isSelected ? <Icon fontIconName="check" weight={400} size={22} tintColor={color} /> : undefined
            }
            onPress={() => onPrivacySelect({ value, text })}
          />
        );
      })}
    </ChoiceSheet>
  );
}

const styles = StyleSheet.create({ wait: { padding: 20 } });
