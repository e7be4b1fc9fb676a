/*
 * Turns a notification into text for rows and sheets: an optional title on one line, and below it
 * the description as rich text. The description is cleaned of CSS and link tags before it is
 * drawn, and the component that draws it can be replaced through the registry. Colours and
 * alignment given by the caller are applied to both parts.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { filterContentCss, prepareHtml } from '@/common/html';
import { capitalizeString } from '@/common/text';
import { FontWeights } from '@/config/theme/fontWeights';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { sentenceDirection } from '@/kits/lists/layoutDirection';
import { useTheme } from '@/store/useTheme';
import { useLines } from '@/ui/sharedHooks/useLines';
import { ShortText } from '@/ui/ShortText';

import type { NotificationViewModel } from './notificationViewModel';

/**
 * Matches only the tags, so the words of a link stay: <a href="x">Ann</a> replied becomes Ann
 * replied.
 */
const linkTags = /<a[^<>]*>|<\/a\s*>/gi;

/** Its links would open something else than the row does. */
export const textOf = ({ description }: NotificationViewModel): string =>
  capitalizeString(prepareHtml(filterContentCss(description.rendered ?? '').replace(linkTags, '')));

interface ContentProps {
  textStyle: StyleProp<TextStyle>;
  textProps: { numberOfLines?: number };
  truncate: boolean;
  /**
   * Holds the description as prepared by textOf, not item.title, which is drawn separately.
   */
  capitalizedStrippedTitle: string;
  colors: ReturnType<typeof useTheme>['colors'];
}

const Content = ({ capitalizedStrippedTitle, truncate, textProps, textStyle, colors }: ContentProps) => (
  <RichHtmlText
    richText={capitalizedStrippedTitle}
    limitLines={truncate}
    {...textProps}
    style={textStyle}
    colors={colors}
  />
);

interface Props {
  item: NotificationViewModel;
  truncate?: boolean; // to what a row has room for
  textColor?: string;
  align?: TextStyle['textAlign'];
  navigation: object;
}

export function NotificationText({ item, truncate = true, textColor, align, navigation }: Props) {
  const { global, colors } = useTheme();
  const color = textColor ?? colors.textColor;
  const { title } = item;
  // A title uses up one line of the row, so the description then asks for one line instead of
  // three. An empty title counts as none.
  const lines = useLines(title ? 1 : 3);
  return (
    <>
      {title ? (
        <ShortText lines={1} style={[global.notificationHtml, styles.title, { color, textAlign: align }]}>
          {title}
        </ShortText>
      ) : null}
      <HookComponent
        Custom={getExternalCodeSetup().notificationsScreenApi.NotificationsItemWidgetContentComponent}
        Default={Content}
        item={item}
        textStyle={[
          title ? global.regularText : global.notificationHtml,
          item.action !== 'manual_push' && sentenceDirection(item.description.rendered), // others begin with a name
          { color, textAlign: align },
        ]}
        textProps={{ numberOfLines: lines }}
        truncate={truncate}
        capitalizedStrippedTitle={textOf(item)}
        colors={colors}
        global={global}
        navigation={navigation}
      />
    </>
  );
}

const styles = StyleSheet.create({ title: { fontWeight: FontWeights.semiBold } });
