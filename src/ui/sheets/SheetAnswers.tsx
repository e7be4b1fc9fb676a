import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';

import { AppButton } from '../buttons/AppButton';
import { buttonRow } from '../buttons/buttonRow';
import { useKeyboard } from '../sharedHooks/useKeyboard';

export interface Answer {
  label: string;
  loading?: boolean;
  onPress(): void;
}

interface Props {
  left: Answer;
  right: Answer; // the one that stands out
}

/** The foot of a sheet that asks: two buttons, which stay in reach while one writes above them. */
export function SheetAnswers({ left, right }: Props) {
  const { global } = useTheme();
  const { bottom } = useSafeAreaInsets(); // a page may end above the system's bar
  const { keyboardShown } = useKeyboard();
  const button = ({ label, loading, onPress }: Answer, isSecondary = false) => (
    <AppButton
      {...{ global, label, loading, onPress, isSecondary }}
      disabled={loading}
      style={buttonRow.button}
    />
  );
  return (
    <View
      style={[
        styles.foot,
        { paddingBottom: keyboardShown ? GUTTER / 2 : GUTTER + correctBottomSafeArea(bottom) },
      ]}
    >
      <View style={buttonRow.row}>
        {button(left, true)}
        {button(right)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ foot: { paddingHorizontal: GUTTER, paddingTop: GUTTER / 2 } });
