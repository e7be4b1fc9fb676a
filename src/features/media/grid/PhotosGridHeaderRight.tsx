/*
 * Draws the text and icon buttons at the right of the grid's header. Which of them appear depends
 * only on the handlers passed in, so the rules for selecting, deleting and adding stay with the
 * grid. The whole row stands in a wrapper that is told to hide it from guests.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AddNewButton } from '@/ui/header/AddNewButton';
import { BarText } from '@/ui/header/BarText';

/**
 * Used by the grid directly as well, for Done and Cancel; there it stands outside the guest
 * wrapper.
 */
export const HeaderText = ({ label, onPress }: { label: string; onPress(): void }) => {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity role="button" hitSlop={12} onPress={onPress}>
      <BarText style={[global.text, { color: colors.headerIconColor }]}>{label}</BarText>
    </AppTouchableOpacity>
  );
};

interface Props {
  toggleEditMode?(): void; // each button stands there only with what it does
  onDeletePress?(): void;
  onCreatePress?(): void;
}

/**
 * The grid passes no select or add handler while choosing, and the delete handler only once
 * something is selected, so the trash icon replaces the other buttons.
 */
export function PhotosGridHeaderRight({ toggleEditMode, onDeletePress, onCreatePress }: Props) {
  const { colors } = useTheme();
  return (
    <AuthWrapper actionOnGuestLogin="hide">
      <View style={styles.row}>
        {toggleEditMode ? <HeaderText label={t('photos:select')} onPress={toggleEditMode} /> : null}
        {onDeletePress ? (
          <IconButton
            icon={{ fontIconName: 'trash', weight: 400 }}
            size={22}
            tintColor={colors.headerIconColor}
            accessibilityLabel={t('photos:delete')}
            pressHandler={onDeletePress}
            hitSlop={10}
          />
        ) : null}
        {onCreatePress ? <AddNewButton onPress={onCreatePress} /> : null}
      </View>
    </AuthWrapper>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 16 } });
