/*
 * Builds the top of a forum's list: the forum's details, then a row for its group if it has one.
 * The parts go through HookComponent together with what the registry holds for them, and the
 * finished header goes through it once more. The context around them carries the forum, its record
 * and its actions, which is how the pressable description reaches the sheet without being handed
 * props.
 */
import { StyleSheet, Text, type TextStyle, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { shortContent } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useWindow } from '@/config/theme/windowSize';
import { ClosedLabel } from '@/frame/ClosedLabel';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { BarStyle } from '@/platform/screen/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { ForumViewModel } from '@/store/viewModels/forums';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import { ForumBottomSheetWrapper, type SheetForum, SheetForumContext } from './ForumSheetButton';

interface Props extends SheetForum {
  height: number; // of the cover
  /**
   * Decides whether the details get the fixed height at all. It can be true while forum.coverImage
   * is empty, as the screen also counts a custom background.
   */
  hasCover: boolean; // without one the details take what they need
  navigateToGroup(): void;
  contentStyle?: BarStyle; // what can be read over a forum without a cover
}

/**
 * Used only when the forum has an image of its own; over a custom background the text keeps the
 * theme's colours.
 */
const overCover = { color: '#fff' };

interface GroupProps {
  subtitle: string;
  global: GlobalStyles;
  colors: ThemeColors;
  navigate(): void;
  uri: string;
  name: string;
}

const AssociatedGroupItem = ({ subtitle, global, colors, navigate, uri, name }: GroupProps) => (
  <AppTouchableOpacity
    accessibilityLabel={`${subtitle}, ${name}`}
    onPress={navigate}
    style={[styles.group, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}
  >
    <AppImage source={{ uri }} style={styles.picture} />
    <View style={styles.grow}>
      <Text style={[global.itemMeta, { color: colors.descTextColor }]}>{subtitle}</Text>
      <Text numberOfLines={1} style={global.itemName}>
        {name}
      </Text>
    </View>
    <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
  </AppTouchableOpacity>
);

interface DetailsProps {
  forum: ForumViewModel;
  forumShortContent: string;
  textStyle?: TextStyle;
  hideShortContent: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** Name and purpose of a forum, over its cover. */
const ForumDetails = (props: DetailsProps) => {
  const { forum, forumShortContent: description, textStyle, hideShortContent, global, colors } = props;
  // Low windows leave room for one line of the description: 699 gives one, 700 gives two.
  const lines = useWindow(({ height }) => (height < 700 ? 1 : 2));
  return (
    <View style={styles.details}>
      <Text role="heading" numberOfLines={2} style={[global.textHeaderTitle, styles.centred, textStyle]}>
        {forum.title}
      </Text>
      {hideShortContent || !description ? null : (
        <ForumBottomSheetWrapper>
          <Text numberOfLines={lines} style={[global.textSmall, styles.centred, textStyle]}>
            {description}
          </Text>
        </ForumBottomSheetWrapper>
      )}
      {forum.is_closed ? (
        <ClosedLabel t={t} colors={colors} global={global} containerStyle={styles.closed} />
      ) : null}
    </View>
  );
};

/** The top of a forum's list: its details, as high as the cover behind them, and the group that it belongs to. */
export function ForumHeader({ height, hasCover, navigateToGroup, contentStyle, ...sheet }: Props) {
  // What the signature does not name ends up in this rest object and goes into the context as it
  // is. A new prop must therefore be named there, unless the sheet is to have it.
  const { forum, actionButtons } = sheet;
  const { global, colors } = useTheme();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const language = useAppSelector(state => state.config.language);
  const isOnline = useAppSelector(state => state.network.online);
  const api = getExternalCodeSetup().forumSingleHooksApi;
  // One set of props serves both the details and the renderer of the whole header. Customers'
  // components may read these names, so renaming one, such as HEADER_HEIGHT, can break them.
  const area = {
    forum,
    actionButtons,
    navigateToGroup,
    contentStyle,
    t,
    global,
    colors,
    HEADER_HEIGHT: height,
    hideShortContent: api.forumSingleHideShortContent,
    formatDateFunc: formatDate(language),
    disableActionButtons: !isOnline,
  };
  const { group } = forum;
  // A forum without a group, or a group without avatars, gives two undefined addresses here
  // instead of an error.
  const { thumb, full } = group?.avatar_urls ?? {};
  // For guests the context holds an empty list of actions, so the sheet opened from the
  // description still shows the text but offers nothing to do. The description's limit follows the
  // height: 247 passes 150 to shortContent, 290 passes 180. The group row needs a group with an
  // id, and its picture falls back from thumb to full, also when thumb is an empty string.
  const own = (
    <SheetForumContext value={{ ...sheet, actionButtons: isLoggedIn ? actionButtons : [] }}>
      <View style={[styles.cover, hasCover && { height }]}>
        <HookComponent Custom={api.BeforeDetailsComponent} forum={forum} />
        <HookComponent
          Custom={api.ForumDetailsComponent}
          Default={ForumDetails}
          {...area}
          textStyle={forum.coverImage ? overCover : undefined}
          forumShortContent={shortContent(forum.shortContent, height < 250 ? 150 : 180)}
          ForumBottomSheetWrapper={ForumBottomSheetWrapper}
        />
        <HookComponent Custom={api.AfterDetailsComponent} forum={forum} />
      </View>
      {group?.id ? (
        <HookComponent
          Custom={api.AssociatedGroupComponent}
          Default={AssociatedGroupItem}
          subtitle={t('forums:associatedGroup')}
          t={t}
          global={global}
          colors={colors}
          navigate={navigateToGroup}
          uri={thumb || full || ''}
          name={group.name}
        />
      ) : null}
      <HookComponent Custom={api.AfterProfileHeader} forum={forum} />
    </SheetForumContext>
  );
  // The finished header is handed over as an element, beside the props it was made from.
  return <HookComponent Custom={api.ForumHeaderRenderer} own={own} {...area} />;
}

/**
 * The cover's padding keeps the details below the navigation bar, and flexGrow with flex-end
 * pushes them to the lower edge when the height is fixed. Without a cover the same styles simply
 * wrap the content.
 */
const styles = StyleSheet.create({
  cover: { paddingTop: NAV_HEIGHT },
  details: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 2 * GUTTER,
    paddingVertical: 14,
    gap: 4,
  },
  centred: { textAlign: 'center' },
  closed: { marginTop: 4 },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: GUTTER,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  picture: { width: 40, height: 40, borderRadius: 8 },
  grow: { flex: 1 },
});
