import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { SelectListItem } from '@/ui/inputs/SelectListItem';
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
  const isAsked = useRef(false);
  const isMissing = visible && choices.length === 0;
  useEffect(() => {
    if (!isMissing || isAsked.current) return;
    isAsked.current = true;
    dispatch(activitiesDetailsRequest());
  }, [isMissing, dispatch]);

  return (
    <ChoiceSheet
      visible={visible}
      onHide={onRequestClose}
      bar={<BottomSheetHeader title={t('activities:audience')} global={global} onClose={onRequestClose} />}
    >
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
