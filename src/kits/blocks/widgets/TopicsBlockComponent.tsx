/*
 * Shows a block's topics as rows with avatar, title and counts. blockWidgetHOC selects the records
 * for the block and dataMapper names them topics; TopicsBlockComponent adds the navigation
 * handlers, and TopicWidget puts the rows into a WidgetFrame. Each record becomes a view model
 * just before its row is drawn, and the row's presses come back through that model to the
 * handlers. The whole widget, its title, a row and a row's texts can each be replaced through
 * appPagesHooksApi.
 */
import { StyleSheet, Text, View } from 'react-native';

import { getAvatar } from '@/common/links';
import { shortContent } from '@/common/text';
import { dotted } from '@/config/theme/rtl';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openTopicSingleScreen, openTopicsScreen } from '@/navigation/links/shortcuts';
import type { TopicRecord } from '@/records/forums';
import type { MemberRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { topicToViewModel, type TopicViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ShortText } from '@/ui/ShortText';

import { createBlockTopicsSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';

interface Props extends DataWidgetInputs {
  topics?: readonly TopicRecord[];
  onTopicSeeAllClick(): void;
  /**
   * Gets the record as it was loaded, not the view model that the row works with.
   */
  onTopicClick(topic: TopicRecord): void;
  onAvatarClick(member: MemberRecord): void;
}

interface ItemProps {
  topic: TopicViewModel;
  /**
   * The last row has neither the line nor the space below it.
   */
  isLast: boolean;
  textColor?: string;
}

/**
 * Passed to shortContent as its limit for a row's title.
 */
const longestTitle = 60;
/**
 * Being one constant, it also keeps topics the same array from render to render until records
 * arrive.
 */
const noTopics: readonly TopicRecord[] = []; // a customer's component maps over them from the start

/**
 * One touchable lies inside another: a press on the avatar goes to the author's profile, a press
 * elsewhere in the row to the topic. Both actions are optional in the view model, and a missing
 * one makes the press do nothing.
 */
function WidgetItemTopic({ topic, isLast, textColor }: ItemProps) {
  const { global } = useTheme();
  const { author } = topic;
  // Replaces the texts beside the avatar only; the row, its presses and the avatar stay. The usual
  // texts are handed over as own.
  const Details = getExternalCodeSetup().appPagesHooksApi.TopicsItemWidgetDetailsComponent;
  // Shortened once, so that the screen reader's label and the visible title agree.
  const title = shortContent(topic.title, longestTitle);
  return (
    <AppTouchableOpacity
      accessibilityLabel={[title, author.name, topic.replyCount].join(', ')}
      onPress={() => topic.toSingle?.()}
      style={[styles.row, isLast ? undefined : [global.bottomBorder, styles.between]]}
    >
      <AppTouchableOpacity
        accessibilityLabel={author.name}
        hitSlop={4}
        onPress={() => topic.navigateToProfile?.()}
        style={styles.avatar}
      >
        <AppAvatar size={40} source={{ uri: getAvatar(author.avatar, 78) }} />
      </AppTouchableOpacity>
      <HookComponent
        Custom={Details}
        own={
          <View style={styles.texts}>
            <Text style={[global.itemTitle, styles.title, textColor ? { color: textColor } : undefined]}>
              {title}
            </Text>
            <ShortText lines={1} style={global.itemMeta}>
              {dotted([author.name, topic.voiceCount, topic.replyCount], '·')}
            </ShortText>
          </View>
        }
        styles={styles}
        global={global}
        topic={topic}
      />
    </AppTouchableOpacity>
  );
}

/** Discussions, one below the other. */
export function TopicWidget({
  topics = [],
  onTopicSeeAllClick,
  onTopicClick,
  onAvatarClick,
  ...inputs
}: Props) {
  // Read from inputs without being taken out, because WidgetFrame below needs inputs whole.
  const { t, parentStyle } = inputs;
  const { global, colors } = useTheme();
  const { TopicsWidgetTitle, TopicItemWidgetComponent } = getExternalCodeSetup().appPagesHooksApi;
  // The frame decides what is seen: placeholders while loading, nothing when loading is over and
  // topics is empty, otherwise title and rows. The rows are therefore written without a case of
  // their own for an empty list.
  return (
    <WidgetFrame
      {...inputs}
      kind="rows"
      records={{ topics }}
      isEmpty={topics.length === 0}
      Title={TopicsWidgetTitle}
      seeMoreLabel={t('home:seeAllTopics')}
      onSeeMore={onTopicSeeAllClick}
    >
      <View style={global.widgetContent}>
        {topics.map((record, index) => (
          <HookComponent
            key={record.id}
            Custom={TopicItemWidgetComponent}
            Default={WidgetItemTopic}
            topic={topicToViewModel(record, {
              t,
              topicActions: { navigateToTopic: () => onTopicClick(record) },
              // The view model calls this with a tab first, which is dropped here. The block's
              // handler later passes undefined in its place, so no particular tab is asked for.
              toUserBasedOnSettings: (_tab, member) => onAvatarClick(member),
            })}
            isLast={index === topics.length - 1}
            textColor={parentStyle?.textColor}
            global={global}
            colors={colors}
          />
        ))}
      </View>
    </WidgetFrame>
  );
}

/**
 * Two calls in a row: the first takes the way to select and name the records, the second the
 * component to draw them. The handlers are made here because they need the block's own navigation.
 */
export const TopicsBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockTopicsSelector,
  // The default stands in for undefined, which is what the selector gives while there are no
  // records; an array that is there but empty passes through as it is.
  dataMapper: (topics = noTopics) => ({ topics }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <HookComponent
      Custom={getExternalCodeSetup().appPagesHooksApi.TopicsWidgetComponent}
      Default={TopicWidget}
      {...widgetInputs(props)}
      topics={data.topics}
      isDataLoading={isDataLoading}
      onTopicSeeAllClick={() => openTopicsScreen(props.navigation)}
      onTopicClick={(topic: TopicRecord) => openTopicSingleScreen(props.navigation, topic)}
      onAvatarClick={(member: MemberRecord) => props.toUserBasedOnSettings(undefined, member)}
    />
  </View>
));

/**
 * These also go to a customer's details component as its styles, so renaming or removing a key can
 * change how that one looks.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingBottom: 14 },
  between: { marginBottom: 13 },
  avatar: { marginEnd: 10, marginTop: 3 },
  texts: { flex: 1 },
  title: { marginTop: 2, marginBottom: 5 },
  replyCount: { flexShrink: 1 },
});
