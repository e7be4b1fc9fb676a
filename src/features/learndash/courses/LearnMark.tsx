/*
 * Draws the mark beside a part of a course: a lock, or the progress that `Progress` shows.
 * `allowNavigation` decides first, so without it even a completed item gets the lock.
 */
import { StyleSheet, View } from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';
import { Icon } from '@/ui/icons/Icon';

import { Progress } from './ProgressMark';

export interface LearnMarkProps {
  item: { completed?: boolean; progression?: number };
  colors: ThemeColors;
  skipProgress?: boolean; // counts as done
  allowNavigation?: boolean; // else there is a lock
}

interface Props extends LearnMarkProps {
  size: number;
  lockSize?: number;
}

/** How much of a lesson, topic or quiz is done, or a lock. */
export const LearnMark = (props: Props) => {
  // With `skipProgress` the item's own progress is ignored, and the default mark draws its check
  // whatever the record says. A smaller `lockSize` shrinks the lock alone: the box stays `size`
  // wide and centres it.
  const { item, colors, skipProgress, allowNavigation, size, lockSize = size } = props;
  return (
    <View style={[styles.mark, { width: size }]}>
      {allowNavigation ? (
        <Progress
          size={size}
          isCompleted={skipProgress || item.completed}
          progress={skipProgress ? 0 : (item.progression ?? 0)}
          colors={colors}
          progressColor={colors.highlightColor}
          unfilledColor={colors.markedGround}
        />
      ) : (
        <Icon
          fontIconName="lock"
          weight={400}
          size={lockSize}
          tintColor={colors.headingsColor}
          styles={styles.lock}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({ mark: { alignItems: 'center' }, lock: { opacity: 0.6 } });
