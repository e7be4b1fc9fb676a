/*
 * A bar at the bottom with the button that completes the lesson. It follows the shared tab index
 * and slides away as the comments tab comes in, where the member needs the room to write. Its
 * measured height goes into `lessonBarHeight`, which the tab pages use as padding, so their last
 * lines aren't covered.
 */
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { BottomBar } from '@/kits/courses/BottomBar';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { Animated, interpolate, type SharedValue, useAnimatedStyle, withTiming } from '@/platform/animation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';

import { lessonBarHeight } from '../../barHeights';
import { singleLessonCompleteRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import type { Lesson } from './types';

interface Props {
  lesson: Lesson;
  activeTabIndex: SharedValue<number>;
}

/**
 * Must exceed the height of the bar, or its upper edge stays in view over the comments.
 */
const outOfSight = 200; // points

/** Marks the lesson complete. The bar makes room for the comments. */
export function LessonActionButton({ lesson, activeTabIndex }: Props) {
  const { id = 0, completed, canComplete = false, hasAttachment } = lesson;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const dispatch = useAppDispatch();
  // The store names one lesson at a time, so the button spins just for its own.
  const isCompleting = useAppSelector(state => getTutor(state).lessons.completing === id);

  const label = t('lesson:completeLesson', { label: labels.lesson });
  const complete = () => {
    // A completed lesson keeps its button, with a check mark, but a press sends nothing.
    if (!completed) dispatch(singleLessonCompleteRequest(id));
  };

  // Has to match the order in `lessonTabs`: overview 0, then the files if there are any, then the
  // comments.
  const commentsIndex = hasAttachment ? 2 : 1;
  // With the comments at 2, index 1 gives 0, 1.5 gives 100 and 2 gives 200 points. The clamp keeps
  // the bar in place on the tabs before.
  const moving = useAnimatedStyle(() => ({
    transform: [
      {
        translateY: withTiming(
          interpolate(activeTabIndex.get(), [commentsIndex - 1, commentsIndex], [0, outOfSight], 'clamp'),
        ),
      },
    ],
  }));
  return (
    <Animated.View style={[styles.bar, moving]}>
      <BottomBar onLayout={({ nativeEvent }) => lessonBarHeight.set(nativeEvent.layout.height)}>
        <AuthWrapper>
          <AppButton
            global={global}
            label={label}
            accessibilityLabel={completed ? `${label}, ${t('course:completed')}` : label}
            loading={isCompleting}
            disabled={!canComplete}
            onPress={complete}
            style={styles.button}
            labelStyle={styles.label}
          >
            {completed ? (
              <Icon fontIconName="check" weight={200} size={20} tintColor={colors.successColor} />
            ) : null}
          </AppButton>
        </AuthWrapper>
      </BottomBar>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  button: { flex: 1 },
  label: { fontWeight: '700' },
});
