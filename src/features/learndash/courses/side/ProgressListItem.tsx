import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { Icon } from '@/ui/icons/Icon';

import { Progress } from '../../../courseKit/ProgressMark';

interface Props {
  item: { id?: number; title: string; completed?: boolean; progression?: number };
  global: GlobalStyles;
  colors: ThemeColors;
  onPress?(): void;
  right?: ReactNode;
  skipProgress?: boolean;
  allowNavigation?: boolean;
}

const ringColor = '#e7e9ec';

const Row = ({ item, global, colors, onPress, right, skipProgress, allowNavigation }: Props) => (
  <View style={styles.row}>
    <AppPressable onPress={onPress} accessibilityLabel={item.title} style={styles.area}>
      <View style={styles.mark}>
        {allowNavigation ? (
          <Progress
            size={27}
            isCompleted={skipProgress || item.completed}
            progress={skipProgress ? 0 : (item.progression ?? 0)}
            colors={colors}
            unfilledColor={ringColor}
          />
        ) : (
          <Icon
            fontIconName="lock"
            weight={400}
            size={22}
            tintColor={colors.headingsColor}
            styles={styles.lock}
          />
        )}
      </View>
      <Text numberOfLines={1} style={[global.courseRoundBoxItemText, styles.title]}>
        {item.title}
      </Text>
    </AppPressable>
    {right}
  </View>
);

/** Progress, name, and what the caller adds at the end. */
export const ProgressListItem = memo((props: Props) => (
  <HookComponent
    Custom={getExternalCodeSetup().screenHooksApi.ProgressListItemComponent}
    Default={Row}
    {...props}
  />
));
ProgressListItem.displayName = 'ProgressListItem';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingEnd: 12 },
  area: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 50 },
  mark: { width: 27, alignItems: 'center' },
  lock: { opacity: 0.3 },
  title: { flex: 1 },
});
