/*
 * Draws a block's quick links as full-width tiles under a widget title. QuickLinkBlock reads
 * title, icon and colours through widgetInputs and the links through dataOf, then hands both to
 * LinksWidget, the memoised form of DrawnLinks. A press travels the other way: the tile passes its
 * link's data to onLinkClick, and the block forwards just the url to handleLinkClicks. Nothing is
 * fetched here, as the links are part of the block itself.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { isArrayWithContent } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { BlockData } from '@/records/pages';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { iconOn, MoreIcon } from '@/ui/icons/MoreIcon';

import { dataOf } from '../data/dataOf';
import { perBlock } from '../sameBlock';
import type { BlockComponentProps } from '../types';
import { type WidgetInputs, widgetInputs } from './widgetInputs';
import { WidgetTitle, WidgetTitleIcon } from './WidgetTitle';

/**
 * NonNullable takes away the missing case of quick_links, so that [number] can give the type of
 * one entry.
 */
type Link = NonNullable<BlockData['quick_links']>[number];

interface Props extends WidgetInputs {
  /**
   * Missing or empty, the whole widget draws nothing, its title included.
   */
  quickLinks?: readonly Link[];
  /**
   * Gets the data part of a link; the link's icon stays behind in the tile.
   */
  onLinkClick(link: Link['data']): void;
}

/**
 * Kept outside the component, so that every tile and every render shares one object.
 */
const arrow = { fontIconName: 'angle-right', weight: 400 };

function DrawnLinks({ quickLinks, onLinkClick, ...inputs }: Props) {
  const { title, icon, bgColor, headerTextColor, t, navigation } = inputs;
  const { global, colors } = useTheme();
  // Stands after useTheme, because hooks must run in the same order whether or not there are
  // links.
  if (!isArrayWithContent(quickLinks)) return null;
  // The title never offers a way to more, since all links are already shown. A link's icon is
  // renamed to own, as icon is that of the title. The key joins url and index, so two links to the
  // same url still get different keys.
  return (
    <View style={[global.widget, global.topBorder, global.bottomBorder, { backgroundColor: bgColor }]}>
      <View style={global.widgetInner}>
        <HookComponent
          Custom={getExternalCodeSetup().appPagesHooksApi.LinksWidgetTitle}
          Default={WidgetTitle}
          {...{ quickLinks }}
          global={global}
          colors={colors}
          t={t}
          navigation={navigation}
          icon={icon}
          title={title}
          headerTextColor={headerTextColor}
          WidgetIcon={<WidgetTitleIcon icon={icon} color={colors.textColor} />}
          seeMoreHidden
          seeMoreHandler={undefined}
          seeMoreLabel={undefined}
        />
        {quickLinks.map(({ icon: own, data }, index) => (
          <AppTouchableOpacity
            key={`${data.url}${index}`}
            role="link"
            onPress={() => onLinkClick(data)}
            style={[styles.tile, { backgroundColor: colors.bodyBg }]}
          >
            <MoreIcon icon={iconOn(colors.bodyBg, own)} size={29} style={styles.icon} />
            <Text numberOfLines={2} style={[global.textSingleScreenTab, styles.label]}>
              {data.title}
            </Text>
            <Icon icon={arrow} size={20} tintColor={colors.descLightTextColor} />
          </AppTouchableOpacity>
        ))}
      </View>
    </View>
  );
}

/** Ways into the site, one below the other. */
export const LinksWidget = memo(
  DrawnLinks,
  (before, now) => before.title === now.title && before.quickLinks === now.quickLinks,
);

/**
 * The click handler is a new function on each render. LinksWidget compares title and quickLinks
 * alone, so a new handler by itself doesn't draw the tiles again.
 */
export const QuickLinkBlock = perBlock(function QuickLinkBlock(props: BlockComponentProps) {
  return (
    <View style={props.norvelWrapStyle}>
      <LinksWidget
        {...widgetInputs(props)}
        quickLinks={dataOf(props.block).quick_links}
        onLinkClick={({ url }) => props.handleLinkClicks(undefined, url)}
      />
    </View>
  );
});

/**
 * The label takes the width that icon and arrow leave, which keeps the arrow at the end of the
 * tile. As 60 is a minimum height, a title of two lines can make a tile taller.
 */
const styles = StyleSheet.create({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingVertical: 6,
    borderRadius: 10,
    paddingHorizontal: 15,
    marginHorizontal: GUTTER,
    marginBottom: 10,
  },
  icon: { width: 29, height: 29 },
  label: { flex: 1 },
});
