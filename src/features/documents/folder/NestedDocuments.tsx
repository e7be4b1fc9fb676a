/*
 * Shows what a folder holds as a list screen, with the folder's actions behind a button in the
 * header. The folder's record is read from the store's cache and asked for again at each visit, so
 * changes made elsewhere reach the title, the buttons and the list. Once the record is gone, an
 * effect leaves the screen. `FolderOptions` supplies the callbacks that `folderActionButtons`
 * needs and holds the flags that show the move and privacy dialogs.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { leaveScreen } from '@/navigation/leaveScreen';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { type DocumentViewModel, documentToViewModel } from '@/store/viewModels/media';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { Icon } from '@/ui/icons/Icon';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';
import { tell } from '@/ui/toasts/tell';

import { documentUpdateRequest, getFolderRequest } from '../data/documentActions';
import { getDocumentById } from '../data/documentsCache';
import { folderActionButtons } from '../documentActionButtons';
import { OwnerDocumentsList } from '../list/OwnerDocumentsList';
import { DocumentMove } from '../move/DocumentMove';
import { DocumentPrivacyOptions } from '../sheet/DocumentPrivacyOptions';

interface FolderParams {
  folderId?: Id;
  groupId?: Id;
  profileUserId?: Id;
  currentUserId?: Id;
}

/**
 * Types the params of this route for whoever navigates to it.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    NestedDocuments: FolderParams;
  }
}

interface Props extends Omit<ListScreenProps, 'route' | 'headerProps'> {
  route: { key?: string; name: string; params?: FolderParams };
}

type PartProps = Props & { folder: DocumentViewModel };

function FolderOptions({ folder, navigation, route }: PartProps) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const token = useAppSelector(state => state.auth.token);
  const self = useAppSelector(state => state.user.userObject?.id);
  const [isMoving, setMoving] = useState(false);
  const [isChoosingPrivacy, setChoosingPrivacy] = useState(false);
  // The id in the params wins; the signed-in member's stands in only when it is undefined.
  const { currentUserId = self } = route.params ?? {};
  const { id: folderId, groupId, userId, group } = folder;
  // Returns a function, as the buttons want a callback to run later. The folder's and group's ids
  // go along to say where the new item belongs.
  const create = (name: 'CreateDocument' | 'CreateFolder') => () =>
    navigation.dispatch(navigateAction({ name, params: { folderId, groupId } }));
  // Without the first test, two unknown ids would count as equal and a folder with no known owner
  // would pass as the member's own.
  const isOwn = userId !== undefined && userId === currentUserId;
  // Within a group its `create_document` permission decides on uploads, even for the member's own
  // folder; elsewhere only ownership counts.
  const buttons = folderActionButtons(folder, {
    token,
    showToast: tell,
    canUpload: groupId ? Boolean(group?.create_document) : isOwn,
    uploadFiles: create('CreateDocument'),
    createFolder: create('CreateFolder'),
    openPrivacyModal: () => setChoosingPrivacy(true),
    openMoveModal: () => setMoving(true),
  });
  return (
    <>
      <ActionSheetButton
        actionButtons={buttons}
        object={folder}
        headerProps={{ title: folder.title }}
        touchableStyle={styles.options}
        renderButton={() => (
          <Icon fontIconName="ellipsis-h" weight={300} size={24} tintColor={colors.headerIconColor} />
        )}
      />
      <DocumentMove cacheId={`f${folderId}`} visible={isMoving} closeMoveModal={() => setMoving(false)} />
      <DocumentPrivacyOptions
        visible={isChoosingPrivacy}
        selectedPrivacy={folder.privacy}
        onRequestClose={() => setChoosingPrivacy(false)}
        onPrivacySelect={({ value }) => {
          setChoosingPrivacy(false);
          // Choosing the present value again just closes the dialog and sends nothing.
          if (value !== folder.privacy) dispatch(documentUpdateRequest(folder, { privacy: value }));
        }}
      />
    </>
  );
}

/** What a folder holds. One that is gone takes its own screen along, wherever that stands by now. */
export function NestedDocuments(props: Props) {
  const { navigation, route } = props;
  const { global } = useTheme();
  const { folderId = 0, profileUserId } = route.params ?? {};
  const record = useAppSelector(state => getDocumentById(state)(`f${folderId}`));
  // The view model stays the same object until the record changes.
  const folder = useMemo(() => record && documentToViewModel(record), [record]);
  // A plain boolean for the effect below, which then runs when the folder disappears and not at
  // each new version of the record.
  const isMissing = !folder;

  // Others may rename it, move it or delete it.
  const dispatch = useAppDispatch();
  // `useCallback` keeps the function the same between renders unless the folder changes.
  useEachVisit(useCallback(() => void dispatch(getFolderRequest(folderId)), [dispatch, folderId]));
  useEffect(() => {
    if (isMissing) leaveScreen(navigation, route.key);
  }, [isMissing, navigation, route.key]);
  // Must stay below the hooks, since React needs the same ones called in each render.
  if (!folder) return <MissingFolder />;
  // Decides both the list and its owner. With no group, no `profileUserId` and userId 3, the list
  // is `profileDocuments` with owner 3; with groupId 7 it is `groupDocuments` with owner 7.
  const { groupId } = folder;
  return (
    <OwnerDocumentsList
      {...props}
      route={{ name: route.name }}
      isProfileList
      showSearch={false}
      screenTitle={folder.title}
      list={groupId ? 'groupDocuments' : 'profileDocuments'}
      owner={groupId || (profileUserId ?? folder.userId)}
      folderId={folderId}
      headerProps={{
        getHeaderLeft: () => backButtonProfile({ navigation, global }),
        headerRight: <FolderOptions {...props} folder={folder} />,
        alwaysShowHeaderRight: true,
      }}
    />
  );
}

/**
 * Fills the screen until it has been left, because the effect that leaves it runs only after a
 * render.
 */
function MissingFolder() {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.missing, { backgroundColor: colors.bodyBg }]}>
      <EmptyList
        emptyText={{
          title: t('empty:documentsTitle'),
          icon: { fontIconName: 'folder-alt-slash', weight: 400 },
        }}
        global={global}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  options: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  missing: { flex: 1, justifyContent: 'center' },
});
