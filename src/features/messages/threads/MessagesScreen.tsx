/*
 * Puts the list of conversations under a title and a header, for the inbox and the archive alike.
 * The params of the route say which of the two it is, and the header of the inbox gets a button
 * for a new message.
 */
import { useMemo } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { messagesSetThread } from '@/kits/messages/messageActions';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch } from '@/store/hooks';
import { HeaderAction } from '@/ui/header/HeaderAction';

import { defaultFilter, type MessagesFilter } from '../data/messagesSlice';
import { MessagesList } from './MessagesList';

interface Props extends ListScreenProps {
  /**
   * Goes before the filter of the route, which in turn goes before the default.
   */
  filter?: MessagesFilter;
  route: ListScreenProps['route'] & { params?: { isHidden?: boolean; filter?: MessagesFilter } };
}

/**
 * Merges the params of this screen into the shared route types, so the declaration and what is
 * read from `route.params` below have to change together.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    MessagesScreen: { isHidden?: boolean; filter?: MessagesFilter };
  }
}

/** The inbox; opened from it, the archived conversations. */
export function MessagesScreen(props: Props) {
  const { navigation, route } = props;
  const { isHidden = false, filter = defaultFilter } = route.params ?? {};
  const dispatch = useAppDispatch();
  // Memoized, so the list gets the same header object until the screen changes between inbox and
  // archive.
  const headerProps = useMemo(() => {
    const handler = () => {
      // The store lets go of the current thread before the other screen opens, so that a new
      // message doesn't begin with the thread visited last.
      dispatch(messagesSetThread(null, false));
      navigation.dispatch(
        navigateAction({ name: 'MessagesCreatePostScreen', params: { isNewMessage: true } }),
      );
    };
    return { headerAction: isHidden ? null : { key: HeaderAction.newMessage, handler } };
  }, [dispatch, navigation, isHidden]);
  return (
    <MessagesList
      showSearch
      {...props}
      filter={props.filter ?? filter}
      screenTitle={isHidden ? 'messages:headerArchivedTitle' : 'messages:headerTitle'}
      headerProps={headerProps}
    />
  );
}
