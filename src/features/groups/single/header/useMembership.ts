/*
 * Gives a component the two actions for entering a group or withdrawing a request, each with its
 * loading flag. The group's status picks both the action and the slice whose flag is read, so the
 * two stay in step.
 */
import { groupJoinRequest } from '@/kits/groups/groupActions';
import { groupRequestCreateRequest, groupRequestModifyRequest } from '@/kits/groups/requestActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { GroupViewModel } from '@/store/viewModels/groups';

/** The ways into a group: public ones are joined, private ones are asked. */
export function useMembership({ id, status, requestId }: GroupViewModel) {
  const dispatch = useAppDispatch();
  const isPrivate = status === 'private';
  // Status 'private' alone leads to a request; whatever else it says, the group is joined
  // directly. The modifyLoading lookup uses the request's id as a string, so a numeric 12 is
  // looked for as '12'.
  return {
    joinGroupLoading: useAppSelector(({ groupRequests, socialGroups }) =>
      isPrivate ? groupRequests.createLoading : socialGroups.joinLoading,
    ),
    deleteJoinLoading: useAppSelector(({ groupRequests }) =>
      groupRequests.modifyLoading.has(String(requestId)),
    ),
    joinGroup: () =>
      void dispatch(isPrivate ? groupRequestCreateRequest(id) : groupJoinRequest(id, 'join_group')),
    deleteJoinRequest: () => void dispatch(groupRequestModifyRequest('cancel', id, requestId)),
  };
}
