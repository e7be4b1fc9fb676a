/*
 * Draws forums as rows with picture, title, short text and topic count, and wraps the list as a
 * block whose records come through a selector. Each record becomes a view model just before it is
 * drawn, but a press hands back the record itself, which the navigation shortcut takes. The widget
 * knows no screens: it calls the two handlers that the block binds to its navigation.
 */
import { StyleSheet, Text, View } from 'react-native';

import { shortContent } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openForumSingleScreen, openForumsScreen } from '@/navigation/links/shortcuts';
import type { ForumRecord } from '@/records/forums';
import { useTheme } from '@/store/useTheme';
import { forumToViewModel, type ForumViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getForumAvatarSource } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ShortText } from '@/ui/ShortText';

import { createBlockForumsSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';

interface Props extends DataWidgetInputs {
  /**
   * The default list stands in for undefined only; a null would fail at forums.length.
   */
  forums?: readonly ForumRecord[];
  onForumSeeAllClick(): void;
  onForumClick(forum: ForumRecord): void;
}

interface ItemProps {
  forum: ForumViewModel;
  /**
   * The last row has neither the line beneath its texts nor the 12 points below it: of three
   * forums, the first two have both.
   */
  isLast: boolean;
  /**
   * Comes from the block around and colours the title alone; the description and the count keep
   * the theme's colours. Without it the title does too.
   */
  textColor?: string;
  onPress(): void;
}

const longestTitle = 60;

function WidgetItemForum({ forum, isLast, textColor, onPress }: ItemProps) {
  const { global } = useTheme();
  // The shortened title is both shown and spoken, so the two cannot differ.
  const title = shortContent(forum.title, longestTitle);
  const description = shortContent(forum.shortContent);
  // The label stands for the whole row in a screen reader: title and topic count, joined by a
  // comma, without the description.
  return (
    <AppTouchableOpacity
      accessibilityLabel={[title, forum.topicCount].join(', ')}
      onPress={onPress}
      style={[styles.row, !isLast && styles.between]}
    >
      <AppAvatar size={50} type="group" source={getForumAvatarSource(forum)} />
      <View style={[styles.texts, !isLast && global.bottomBorder]}>
        <Text style={[global.itemTitle, styles.title, textColor ? { color: textColor } : undefined]}>
          {title}
        </Text>
        {description ? (
          <ShortText lines={2} style={[global.itemAltDesc, styles.description]}>
            {description}
          </ShortText>
        ) : null}
        <Text style={global.itemMeta}>{forum.topicCount}</Text>
      </View>
    </AppTouchableOpacity>
  );
}

/** Forums, one below the other. */
export function ForumsWidget({ forums = [], onForumSeeAllClick, onForumClick, ...inputs }: Props) {
  const { t, parentStyle } = inputs;
  const { global } = useTheme();
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  return (
    <WidgetFrame
      {...inputs}
      kind="rows"
      records={{ forums }}
      isEmpty={forums.length === 0}
      Title={appPagesHooksApi.ForumsWidgetTitle}
      renderIcon={screenHooksApi.forumsWidgetIconRenderer}
      seeMoreLabel={t('home:seeAllForums')}
      onSeeMore={onForumSeeAllClick}
    >
      <View style={global.widgetContent}>
        {forums.map((record, index) => (
          <WidgetItemForum
            key={record.id}
            forum={forumToViewModel(record, { t })}
            isLast={index === forums.length - 1}
            textColor={parentStyle?.textColor}
            onPress={() => onForumClick(record)}
          />
        ))}
      </View>
    </WidgetFrame>
  );
}

/**
 * The inputs are spread first, so the records, the loading state and the handlers written after
 * them win over inputs of the same name.
 */
export const ForumsBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockForumsSelector,
  dataMapper: forums => ({ forums }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <ForumsWidget
      {...widgetInputs(props)}
      forums={data.forums}
      isDataLoading={isDataLoading}
      onForumSeeAllClick={() => openForumsScreen(props.navigation)}
      onForumClick={forum => openForumSingleScreen(props.navigation, forum)}
    />
  </View>
));

/**
 * The texts take all the width that the picture and the gap of 10 leave, so long titles wrap
 * there, and the line between rows begins beside the picture and not under it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  between: { marginBottom: 12 },
  texts: { flex: 1, paddingBottom: 13 },
  title: { marginTop: 2, marginBottom: 4 },
  description: { marginBottom: 8 },
});
