import { useMemo, useState } from 'react';

import { ActivityCreatePostModalBgContext } from '@/kits/composer/backdrop';
import { withRichText } from '@/kits/composer/editor/richText';
import type { ScreenNavigation } from '@/navigation/types';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { ActivitiesCreatePost } from './ActivitiesCreatePost';
import type { ComposerParams } from './params';

interface Props {
  navigation: ScreenNavigation;
  route: { params: ComposerParams };
}

const Composer = withRichText(ActivitiesCreatePost);

export function ActivityCreatePostWithContext({ navigation, route }: Props) {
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
      <Composer params={route.params} navigation={navigation} />
    </ActivityCreatePostModalBgContext>
  );
}
