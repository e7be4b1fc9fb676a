/*
 * Puts the common surroundings around a widget's content and decides which of three states is
 * shown. While data loads it draws placeholders chosen by kind; when loading is over and there is
 * nothing, it draws nothing; otherwise it draws the title and the children. The title goes through
 * HookComponent, so a customer's one can take its place with the same props and the widget's
 * records.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';
import type { createAppPagesHooksApi } from '@/hooks/apis/appPagesHooksApi';
import { drawnBy, HookComponent } from '@/hooks/HookComponent';
import { useTheme } from '@/store/useTheme';

import { FadingCourseItem, FadingForumsItem, FadingUserItem } from './placeholders';
import type { DataWidgetInputs } from './widgetInputs';
import { WidgetTitle, WidgetTitleIcon } from './WidgetTitle';

/**
 * What stands in for the content during loading, and how many of them: four rows, two cards or six
 * members.
 */
const placeholders = {
  rows: { Placeholder: FadingForumsItem, count: 4 },
  cards: { Placeholder: FadingCourseItem, count: 2 },
  members: { Placeholder: FadingUserItem, count: 6 },
};

/**
 * The type of one title slot serves for the titles of all widgets.
 */
type TitleSlot = ReturnType<typeof createAppPagesHooksApi>['GroupsWidgetTitle'];

interface Props extends DataWidgetInputs {
  /**
   * Chooses the placeholder, and also how the line below is drawn.
   */
  kind: keyof typeof placeholders;
  records: object; // under the name that a customer's title knows them by
  /**
   * Told by the caller, as records is a plain object whose keys the frame doesn't know.
   */
  isEmpty: boolean;
  Title: TitleSlot;
  renderIcon?: ((options: { colors: ThemeColors }) => ReactNode) | null;
  seeMoreLabel: string;
  onSeeMore?(): void; // without it there is no more to see
  /**
   * Missing counts as true; only an explicit false removes the line.
   */
  withBottomBorder?: boolean;
  children: ReactNode;
}

/** Title, way to the whole list and line below: the same around the content of every widget. */
export function WidgetFrame(props: Props) {
  const { kind, isEmpty, isDataLoading, bgColor, title, headerTextColor, icon, t, navigation } = props;
  const { global, colors } = useTheme();
  // Loading is asked first, since a list that is still on its way is empty as well and would
  // otherwise hide its placeholders.
  if (!isDataLoading && isEmpty) return null;
  const { Placeholder, count } = placeholders[kind];
  // The last widget has no line below it, whatever withBottomBorder says.
  const hasBorder = props.withBottomBorder !== false && !props.lastItem;
  const look = { global, colors };
  // Cards get the line as a border of the container, other kinds as a separate view after the
  // content. The placeholder gets an empty string for a missing title, because undefined would
  // make it leave out its title row. Records are spread before t, title and the rest, so a key of
  // the same name can't displace those.
  return (
    <View
      style={[
        global.widget,
        { backgroundColor: bgColor },
        kind === 'cards' && hasBorder && global.bottomBorder,
      ]}
    >
      {isDataLoading ? (
        <Placeholder
          {...look}
          navigation={navigation as { isFocused(): boolean } & typeof navigation}
          count={count}
          title={title ?? ''}
        />
      ) : (
        <View style={global.widgetInner}>
          <HookComponent
            Custom={props.Title}
            Default={WidgetTitle}
            {...look}
            {...props.records}
            t={t}
            navigation={navigation}
            icon={icon}
            title={title}
            headerTextColor={headerTextColor}
            WidgetIcon={drawnBy(
              props.renderIcon,
              { colors },
              <WidgetTitleIcon icon={icon} color={colors.textColor} />,
            )}
            seeMoreHidden={!props.onSeeMore}
            seeMoreHandler={props.onSeeMore}
            seeMoreLabel={props.seeMoreLabel}
          />
          {props.children}
        </View>
      )}
      {kind !== 'cards' && hasBorder ? <View style={global.widgetBorder} /> : null}
    </View>
  );
}
