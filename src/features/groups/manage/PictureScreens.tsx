import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { getGroupCoverImage, useGroupPictureSettings } from '@/kits/groups/groupPictures';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { PictureButtons } from '@/kits/people/pictures/PictureButtons';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { groupToViewModel } from '@/store/viewModels/groups';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { AppImage } from '@/ui/images/AppImage';

import { GroupPicture } from '../rows/GroupPicture';
import {
  deleteGroupCoverRequested,
  deleteGroupPhotoRequested,
  groupCoverRequested,
  groupImageRequested,
} from './manageActions';
import { useNextStep } from './useNextStep';
import type { StepParams } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: { params: StepParams & { groupId: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupManagePhoto: ParamsIn<Props>;
    GroupManageCoverPhoto: ParamsIn<Props>;
  }
}

const crop = { cropping: true };

/** What both pictures of a group have in common. */
function usePictureStep({ navigation, route: { params } }: Props, step: 'photo' | 'coverPhoto') {
  const { groupId, createForm, backLabel } = params;
  const dispatch = useAppDispatch();
  const goOn = useNextStep(navigation, step);
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const isUpdating = useAppSelector(state => state.singleGroup.updating);
  const isDone = useAppSelector(state => state.singleGroup.updated);
  const action = createForm
    ? { label: 'group:next', onPress: () => goOn(groupId), isDim: !isDone }
    : undefined;
  return { groupId, group, dispatch, isUpdating, frame: { navigation, action, backLabel } };
}

export function Photo(props: Props) {
  const readingColumn = useReadingColumn();
  const { groupId, group, dispatch, isUpdating, frame } = usePictureStep(props, 'photo');
  return (
    <ManageFrame {...frame} title="group:groupPhoto">
      <ScrollView contentContainerStyle={[readingColumn, styles.body]}>
        <View>
          <GroupPicture group={groupToViewModel(t, group)} size={150} />
          {isUpdating ? <ActivityIndicator color="white" style={styles.waiting} /> : null}
        </View>
        <PictureButtons
          title="group:photoOptionsTitle"
          isBusy={isUpdating}
          canDelete={group?.avatar_urls?.is_default === false}
          imagePickerProps={crop}
          deleteLabel="group:deletePhoto"
          remove={() => dispatch(deleteGroupPhotoRequested(groupId))}
          imageRequested={(path, kind) => dispatch(groupImageRequested(path, kind, groupId))}
        />
      </ScrollView>
    </ManageFrame>
  );
}

export function CoverPhoto(props: Props) {
  const readingColumn = useReadingColumn();
  const { global, colors } = useTheme();
  const { groupId, group, dispatch, isUpdating, frame } = usePictureStep(props, 'coverPhoto');
  const cover = getGroupCoverImage(group ?? {}, useGroupPictureSettings());
  return (
    <ManageFrame {...frame} title="group:itemCoverPhoto">
      <ScrollView>
        <View style={{ backgroundColor: colors.coverImageBg }}>
          <AppImage source={typeof cover === 'string' ? { uri: cover } : cover} style={styles.cover} />
          {isUpdating ? <ActivityIndicator color="white" style={styles.waiting} /> : null}
        </View>
        <View style={[readingColumn, styles.body]}>
          <View style={styles.texts}>
            <Text style={global.itemTitle}>{t('group:coverPhotoText')}</Text>
            <Text style={global.itemAltDesc}>{t('group:coverPhotoDesc')}</Text>
          </View>
          <PictureButtons
            title="profile:coverPhotoOptionsTitle"
            isBusy={isUpdating}
            canDelete={group?.cover_is_default === false}
            deleteLabel="group:deletePhoto"
            remove={() => dispatch(deleteGroupCoverRequested(groupId))}
            imageRequested={(path, kind) => dispatch(groupCoverRequested(path, kind, groupId))}
          />
        </View>
      </ScrollView>
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  body: { padding: GUTTER, paddingTop: 28, gap: 28, alignItems: 'center' },
  waiting: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  cover: { width: '100%', height: 260 },
  texts: { gap: 6, alignSelf: 'stretch' },
});
