/**
 * @jest-environment ./site/testing/environment.ts
 */

import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentProps, ComponentType } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import type { Store } from 'redux';

import { blogComment } from '@/kits/comments/commentActions';
import { PlatformRoot } from '@/platform/dialogs';
import { createMemberStore } from '@/testing/memberStore';
import { FilterSheetHost } from '@/ui/filters/FilterSheetHost';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { BlogReplyScreen } from './comments/BlogReplyScreen';
import { BlogScreen } from './list/BlogScreen';
import { ProfileBlog } from './list/ProfileBlog';
import { register } from './register';

register();

const Stack = createStackNavigator();
const lighthouse = 1_300_001;

/** Above another screen, to which it can go back. */
async function open(Screen: ComponentType<never>, paramsOf: (store: Store) => object) {
  const site = await startSite();
  const store = (await createMemberStore(site.url, 'maya')).store as unknown as Store;
  const above = [{ name: 'Below' }, { name: 'Above', params: paramsOf(store) }];
  render(
    <PlatformRoot>
      <Provider store={store}>
        <PortalProvider>
          <NavigationContainer initialState={{ index: 1, routes: above }}>
            <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
              <Stack.Screen name="Below">{() => <Text>The screen below</Text>}</Stack.Screen>
              <Stack.Screen name="Above" component={Screen as ComponentType} />
            </Stack.Navigator>
          </NavigationContainer>
          <PortalHost />
        </PortalProvider>
      </Provider>
    </PlatformRoot>,
  );
}

test('a member’s articles stand below four tabs', async () => {
  await open(ProfileBlog, () => ({ user: { id: 4, profile_name: 'Ben' } }));
  expect(await screen.findByText('An oar from a plank in two days')).toBeTruthy();
  expect(screen.queryByText('The lighthouse opens again')).toBeNull();
  fireEvent.click(screen.getByText('Drafts'));
  expect(await screen.findByText('An oar from a plank in two days')).toBeTruthy();
});

test('after a search that was also filtered for a while, the news stand in their order', async () => {
  await open(
    (props: ComponentProps<typeof BlogScreen>) => (
      <FilterSheetHost>
        <BlogScreen {...props} />
      </FilterSheetHost>
    ),
    () => ({}),
  );
  const newest = ['How the old ferry came home', 'The lighthouse opens again'];
  const titles = () => screen.queryAllByText(/ferry|lighthouse/).map(({ textContent }) => textContent);
  await waitFor(() => expect(titles().slice(0, 2)).toEqual(newest));
  const field = screen.getByPlaceholderText('Search');
  const search = (value: string) => {
    fireEvent.focus(field);
    fireEvent.change(field, { target: { value } });
  };
  search('ferry');
  await waitFor(() => expect(titles()).toEqual([newest[0], 'The ferry’s winter times']));
  fireEvent.blur(field);
  fireEvent.click(screen.getByText('All categories'));
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Music' }));
  await waitFor(() => expect(titles()).toEqual([]));
  fireEvent.click(screen.getByRole('checkbox', { name: 'All categories' }));
  await waitFor(() => expect(titles()).toHaveLength(2));
  search('');
  await waitFor(() => expect(titles().slice(0, 2)).toEqual(newest));
});

test('a comment on a page of its own closes it only when it has been sent', async () => {
  const submit = (store: Store) => (content: string) =>
    store.dispatch(blogComment({ content, parent: 0, post: lighthouse }));
  await open(BlogReplyScreen, store => ({ submit: submit(store) }));
  const field = screen.getByPlaceholderText('Write a comment…');
  fireEvent.click(screen.getByText('Post'));
  expect(await screen.findByText('Your post is empty')).toBeTruthy();
  fireEvent.click(screen.getByText('OK'));
  fireEvent.change(field, { target: { value: 'From a page of its own' } });
  fireEvent.click(screen.getByText('Post'));
  await waitFor(() => expect(screen.queryByPlaceholderText('Write a comment…')).toBeNull());
});
