import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { labelTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { LearnItem } from './LearnItem';
import { type BlockType, isOpenItem, messageOf, stepsOf, type TreeItem } from './rows';

const icons = {
  lesson: { fontIconName: 'book', weight: 400 },
  topic: { fontIconName: 'text', weight: 500 },
  quiz: { fontIconName: 'question', weight: 100 },
};

interface StepsProps {
  blockType?: BlockType;
  count: number;
  completedSteps: number;
  t: Translate;
}

function ProgressStep({ blockType, count, completedSteps, t }: StepsProps) {
  const { global } = useTheme();
  return blockType === 'lesson' && count > 0 ? (
    <Text maxFontSizeMultiplier={labelTextScale} style={[global.itemMeta, styles.steps]}>
      {t('courses:stepsOutOf', { completedSteps, count })}
    </Text>
  ) : null;
}

interface RowProps {
  item: TreeItem;
  progression: number;
  allowNavigation: boolean;
  onItemPress(): void;
  showAlertMessage(): void;
  StepsComponent: React.ReactNode;
  IconComponent: React.ReactNode;
  globalStyle: GlobalStyles;
  colors: ThemeColors;
}

const CourseSectionItem = (props: RowProps) => (
  <LearnItem
    item={{ ...props.item, progression: props.progression }}
    globalStyle={props.globalStyle}
    colors={props.colors}
    allowNavigation={props.allowNavigation}
    onPress={props.allowNavigation ? props.onItemPress : props.showAlertMessage}
    beforeLabel={props.IconComponent}
    beforeProgress={props.StepsComponent}
  />
);

interface Props {
  item: TreeItem;
  blockType?: BlockType;
  onClick(): void;
  toggle?(): void; // shows what the row holds, or hides it
  opened?: boolean;
  course?: object;
  videoWatchedIfLessonHasVideo?: boolean;
  hookApi?: 'courseSingleApi' | 'lessonSingleScreenApi';
  globalStyle: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** A lesson, topic or quiz among the contents of a course. One that is closed says why when it is pressed. */
export function Item(props: Props) {
  const { item, blockType, onClick, toggle, opened, course, hookApi, globalStyle, colors, t } = props;
  const { count, completedSteps, percentage } = stepsOf(item);
  const allowNavigation = isOpenItem(item, props.videoWatchedIfLessonHasVideo);
  const icon = icons[blockType ?? 'quiz'];
  const api = getExternalCodeSetup();
  return (
    <HookComponent
      Custom={hookApi && api[hookApi].CourseSectionItem}
      Default={CourseSectionItem}
      {...{ item, globalStyle, colors, allowNavigation, count, icon, blockType }}
      progression={percentage}
      onItemPress={onClick}
      toggleExpand={toggle}
      showAlertMessage={() => {
        const message = messageOf(item);
        if (message) dialogs.alert(message);
      }}
      StepsComponent={
        <HookComponent
          Custom={api.courseSingleApi.LessonProgressStepsComponent}
          Default={ProgressStep}
          {...{ t, item, colors, count, course, blockType, completedSteps }}
        />
      }
      IconComponent={
        count > 0 ? (
          <AppTouchableOpacity
            accessibilityLabel={t(opened ? 'courses:collapse' : 'courses:expand', { label: item.title })}
            aria-expanded={opened}
            onPress={toggle}
            style={styles.caret}
          >
            <Icon
              fontIconName={opened ? 'caret-down' : 'caret-right'}
              weight={300}
              size={18}
              tintColor={colors.textIconColor}
            />
          </AppTouchableOpacity>
        ) : (
          <View style={[styles.icon, !allowNavigation && styles.closed]}>
            <Icon icon={icon} size={20} tintColor={colors.descLightTextColor} />
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  steps: { textAlign: 'center' },
  caret: { width: 44, minHeight: 44, marginHorizontal: -12, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20 },
  closed: { opacity: 0.6 },
});
