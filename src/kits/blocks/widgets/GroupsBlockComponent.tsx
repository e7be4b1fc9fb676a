/*
 * Draws groups as cards in a strip and wraps them as a block whose records come through a
 * selector. The view model gives a card its title, status line and picture, while the key and the
 * press use the record. Opening screens is left to the handlers that the block binds to its
 * navigation.
 */
import { StyleSheet, View } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { getGroupAvatarImage, useGroupPictureSettings } from '@/kits/groups/groupPictures';
import { openGroupSingleScreen, openGroupsScreen } from '@/navigation/links/shortcuts';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { groupStatusTranslation, groupToViewModel, type GroupViewModel } from '@/store/viewModels/groups';
import { Icon, isGlyph } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import { createBlockGroupsSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { WidgetCard } from './WidgetCard';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';
import { WidgetStrip } from './WidgetStrip';

interface Props extends DataWidgetInputs {
  groups?: readonly GroupRecord[];
  onGroupSeeAllClick(): void;
  onGroupClick(group: GroupRecord): void;
}

/**
 * Ends in one of three ways: a glyph tinted like descriptions, an image that covers the box, or an
 * empty box when the source has no uri. The glyph test must come first, as only the other kind of
 * source has a uri to ask for.
 */
function GroupPicture({ group }: { group: GroupViewModel }) {
  const { colors } = useTheme();
  const source = getGroupAvatarImage(group, useGroupPictureSettings());
  // White lies behind a group's own avatar and shows wherever that picture is transparent; without
  // an avatar the card's ground stays visible.
  return (
    <View style={[styles.picture, { backgroundColor: group.avatar ? colors.whiteColor : undefined }]}>
      {isGlyph(source) ? (
        <Icon icon={source} size={48} tintColor={colors.descTextColor} />
      ) : source.uri ? (
        <AppImage source={source} resizeMode="cover" style={styles.filling} />
      ) : null}
    </View>
  );
}

/** Groups as cards. */
export function GroupsWidget({ groups = [], onGroupClick, onGroupSeeAllClick, ...inputs }: Props) {
  const { t } = inputs;
  return (
    <WidgetFrame
      {...inputs}
      kind="cards"
      records={{ groups }}
      isEmpty={groups.length === 0}
      Title={getExternalCodeSetup().appPagesHooksApi.GroupsWidgetTitle}
      seeMoreLabel={t('home:seeAllGroups')}
      onSeeMore={onGroupSeeAllClick}
    >
      <WidgetStrip>
        {groups.map(record => {
          // Made from the record at each render, so the title and the status follow the current
          // language function.
          const group = groupToViewModel(t, record);
          return (
            <WidgetCard
              key={record.id}
              title={group.title}
              line={groupStatusTranslation(t, group)}
              textColor={inputs.parentStyle?.textColor}
              onPress={() => onGroupClick(record)}
              picture={<GroupPicture group={group} />}
            />
          );
        })}
      </WidgetStrip>
    </WidgetFrame>
  );
}

export const GroupsBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockGroupsSelector,
  // The drawing below reads data.groups, so this key and that name belong together.
  dataMapper: groups => ({ groups }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <GroupsWidget
      {...widgetInputs(props)}
      groups={data.groups}
      isDataLoading={isDataLoading}
      onGroupSeeAllClick={() => openGroupsScreen(props.navigation)}
      onGroupClick={group => openGroupSingleScreen(props.navigation, group)}
    />
  </View>
));

/**
 * The picture is pinned to all four edges of the box around it and adds no height of its own, so
 * the card alone decides the size.
 */
const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  filling: { width: '100%', height: '100%' },
});
