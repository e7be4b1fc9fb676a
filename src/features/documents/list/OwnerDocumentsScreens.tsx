/*
 * Builds the document screens of a profile and of a group on one shared frame. Each screen turns
 * its navigation props into an owner id and a right to create, then hands both to OwnerDocuments.
 * That component reads the folder from the route, sets up the header button and renders Filter
 * with OwnerDocumentsList as its renderer.
 */
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ListScreenProps } from '@/kits/lists/types';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AddNewButton } from '@/ui/header/AddNewButton';
import { buildGroupSubscreenProps } from '@/ui/subScreens/buildGroupSubscreenProps';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { useCreateSheet } from '../create/useCreateSheet';
import type { OwnerListName } from '../data/documentLists';
import { orders } from './orders';
import { OwnerDocumentsList } from './OwnerDocumentsList';

interface ScreenProps extends ListScreenProps {
  route: ListScreenProps['route'] & { params?: { folderId?: Id; screenTitle?: string } };
  hideNewDocumentButton?: boolean;
}

interface ButtonProps {
  navigation: ListScreenProps['navigation'];
  folderId?: Id;
  groupId?: Id;
}

/**
 * A component of its own, so the sheet hook runs just where the button is rendered. The wrapper
 * hides the button from guests.
 */
function NewDocumentButton({ navigation, folderId, groupId }: ButtonProps) {
  const openCreateSheet = useCreateSheet(navigation);
  return (
    <AuthWrapper actionOnGuestLogin="hide">
      <AddNewButton onPress={() => openCreateSheet(folderId, groupId)} />
    </AuthWrapper>
  );
}

const filters = ['all'] as const;
const subfilters = { orderBy: orders('title', 'date_modified') };

interface OwnerProps extends ScreenProps {
  list: OwnerListName;
  owner: Id | undefined;
  mayCreate: boolean;
  headerProps: object;
}

function OwnerDocuments({ mayCreate, headerProps, ...props }: OwnerProps) {
  const { navigation, list, owner, hideNewDocumentButton } = props;
  const { folderId = 0 } = props.route.params ?? {};
  const button =
    mayCreate && !hideNewDocumentButton ? (
      <NewDocumentButton
        navigation={navigation}
        folderId={folderId}
        groupId={list === 'groupDocuments' ? owner : undefined}
      />
    ) : undefined;
  // The spread comes first so that the values below it win: initialTab is cleared, and headerRight
  // replaces one from the given headerProps. An empty screenTitle falls back to the general title,
  // and the search is shown unless showSearch is exactly false.
  return (
    <Filter
      {...props}
      initialTab={undefined}
      folderId={folderId}
      screenTitle={props.screenTitle || 'profile:filterDocuments'}
      showSearch={props.showSearch !== false}
      animateProfileNavBackground
      headerProps={{ ...headerProps, headerRight: button, alwaysShowHeaderRight: true }}
      filterType="documents"
      filters={filters}
      subfilters={subfilters}
      defaultRenderer={OwnerDocumentsList}
    />
  );
}

const ofMember = buildProfileSubscreenProps({});
const ofGroup = buildGroupSubscreenProps({});

/** The site's menu opens one's own without naming anybody. */
export function ProfileDocuments(props: ScreenProps) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const isAllowed = useAppSelector(
    state => memberHasPermission(state)(Permissions.canCreateDocument) !== false,
  );
  const listProps = ofMember({ ...props, screenProps: { global, t } });
  // Without a profile user the member's own record is the owner, which also makes isOwn true if
  // that record has an id.
  const owner = listProps.profileUser ?? self;
  // The first check matters when neither side has an id: undefined equals undefined, and the
  // profile would otherwise count as the member's own.
  const isOwn = owner?.id !== undefined && owner.id === self?.id;
  return (
    <OwnerDocuments {...listProps} list="profileDocuments" owner={owner?.id} mayCreate={isOwn && isAllowed} />
  );
}

export function GroupDocuments(props: ScreenProps) {
  const { global } = useTheme();
  const listProps = ofGroup({ ...props, screenProps: { global, t } });
  const groupId = listProps.groupId ?? (listProps.group as { id?: number } | undefined)?.id;
  // The right is read from the cached group under its id as a string. A group that is not in the
  // map gives false, so the button stays away until the group is there.
  const mayCreate = useAppSelector(state =>
    Boolean(getGroupsMap(state).get(String(groupId))?.create_document),
  );
  return <OwnerDocuments {...listProps} list="groupDocuments" owner={groupId} mayCreate={mayCreate} />;
}
