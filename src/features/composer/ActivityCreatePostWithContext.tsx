import { useMemo, useState } from 'react';

import { errorToAction, isGoneError } from '@/common/errors';
import { asTyped } from '@/common/storedText';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { ActivityCreatePostModalBgContext } from '@/kits/composer/backdrop';
import { withRichText } from '@/kits/composer/editor/richText';
import { NewestFirst } from '@/kits/composer/frame/NewestFirst';
import { textToEdit, uploadedIn } from '@/kits/composer/tiles/postText';
import { activityFetchFailure, activityFetchRequest } from '@/kits/posts/actions';
import { useToViewModel } from '@/kits/posts/rows/useToViewModel';
import type { ScreenNavigation } from '@/navigation/types';
import type { ActivityRecord } from '@/records/activity';
import { useAppDispatch } from '@/store/hooks';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { ActivitiesCreatePost } from './ActivitiesCreatePost';
import { buttonOf, titleOf } from './ActivitiesCreatePostHeader';
import type { ComposerParams } from './params';
import { draftOfEdit } from './UnsentGuard';

interface Props {
  navigation: ScreenNavigation;
  route: { params: ComposerParams };
}

const Composer = withRichText(ActivitiesCreatePost);

interface EditorProps {
  navigation: ScreenNavigation;
  params: ComposerParams;
  record: ActivityRecord;
}

function NewestPost({ navigation, params, record }: EditorProps) {
  const toViewModel = useToViewModel(navigation);
  const newest = useMemo(() => {
    const editingActivity = toViewModel(record);
    return { ...params, editingActivity, fx_topic: editingActivity.fx_topic };
  }, [toViewModel, params, record]);
  return <Composer params={newest} navigation={navigation} />;
}

export function ActivityCreatePostWithContext({ navigation, route: { params } }: Props) {
  const edited = params.isComment ? undefined : params.editingActivity;
  const dispatch = useAppDispatch();
  const [cardModalBgState, setState] = useState<string>(ModalBgState.closed);
  const backdrop = useMemo(
    () => ({
      cardModalBgState,
      openCardModalBg: () => setState(ModalBgState.open),
      closeCardModalBg: () => setState(ModalBgState.closed),
    }),
    [cardModalBgState],
  );
  return (
    <ActivityCreatePostModalBgContext value={backdrop}>
      {edited ? (
        <NewestFirst
          ask={api =>
            api.fetchActivityFull(edited.id, { _embed: true, context: 'edit' }).then(({ data }) => {
              if (data.fx_poll?.length) dispatch(activityFetchRequest(edited)); // polls are kept apart
              return data;
            })
          }
          draftOf={(record, state) => ({
            draft: draftOfEdit(state, edited.id),
            text: asTyped(textToEdit(record.content)),
            stored: record.content?.raw,
            title: decodeHtmlEntities(record.post_title ?? ''),
            attached: uploadedIn(record.bp_media_ids, record.bp_videos, record.bp_documents),
          })}
          onGone={refusal =>
            dispatch(
              errorToAction(refusal, message => activityFetchFailure(message, edited, isGoneError(refusal))),
            )
          }
          header={{
            title: t(titleOf(params)),
            cancelLabel: t('activities:createPostHeaderLeft'),
            postLabel: t(buttonOf({ ...params, isSchedulePost: edited.isSchedulePost })),
            navigation,
          }}
        >
          {record => <NewestPost navigation={navigation} params={params} record={record} />}
        </NewestFirst>
      ) : (
        <Composer params={params} navigation={navigation} />
      )}
    </ActivityCreatePostModalBgContext>
  );
}
