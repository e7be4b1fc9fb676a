/*
 * Uploads photos with a title to the member's profile or to a group. The two exported screens
 * share one form and differ in the request they hand it and in whose id is the owner. Submitting
 * dispatches the upload and does not wait for its answer: a flag is set, and an effect then leaves
 * the screen.
 */
import { useEffect, useState } from 'react';

import type { Id } from '@/common/records';
import type { ParamsIn } from '@/navigation/routes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { uploadMediaGroupPhotoRequest, uploadMediaProfilePhotoRequest } from '../lists/listActions';
import { defaultPhotoFilter } from '../lists/ownerLists';
import { AlbumsCreatePost } from './AlbumsCreatePost';
import type { FormNavigation } from './useMediaCreation';

interface FormProps {
  navigation: FormNavigation;
  groupId?: Id;
  request: typeof uploadMediaProfilePhotoRequest | typeof uploadMediaGroupPhotoRequest;
  owner: Id | undefined;
}

/** New photos with a title. The list behind tells what became of them. */
function AddNewPhoto({ navigation, groupId, request, owner }: FormProps) {
  const dispatch = useAppDispatch();
  const [isDone, setDone] = useState(false);
  // Going back waits for the render in which isDone has reached AlbumsCreatePost, which then stops
  // passing keptAt. Calling goBack straight from submit would leave with the form still marked as
  // kept.
  useEffect(() => {
    if (isDone) navigation.goBack();
  }, [isDone, navigation]);
  return (
    <AlbumsCreatePost
      isPhoto
      isDone={isDone}
      navigation={navigation}
      groupId={groupId}
      submit={(title, photos, privacy) => {
        const ids = photos.map(({ upload_id: id }) => id);
        dispatch(request(defaultPhotoFilter, true, owner, ids, privacy, title));
        setDone(true);
      }}
    />
  );
}

interface Props {
  navigation: FormNavigation;
  route: { params?: { groupId?: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    AddNewGroupPhoto: ParamsIn<Props>;
  }
}

export function AddNewProfilePhoto({ navigation }: Props) {
  const owner = useAppSelector(state => state.user.userObject?.id);
  return <AddNewPhoto navigation={navigation} request={uploadMediaProfilePhotoRequest} owner={owner} />;
}

/**
 * The group's id is used twice: as the form's groupId and as the owner in the request.
 */
export const AddNewGroupPhoto = ({ navigation, route }: Props) => (
  <AddNewPhoto
    navigation={navigation}
    groupId={route.params?.groupId}
    request={uploadMediaGroupPhotoRequest}
    owner={route.params?.groupId}
  />
);
