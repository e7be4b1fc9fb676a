import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';

import { initI18n } from '@/config/languages/i18n';
import { register as registerContent } from '@/content/register';
import { register as registerAuth } from '@/features/auth/register';
import { register } from '@/features/pages/register';
import { register as registerComposer } from '@/kits/composer/register';
import { register as registerLinks } from '@/navigation/links/register';
import { audio } from '@/platform/audio';
import { makeAction } from '@/store/actions';
import { loadLateReducers } from '@/store/lateReducers';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';
import { setLocalAssetFinder } from '@/ui/images/localAssets';

import { BlocksList } from './BlocksList';

registerAuth();
registerLinks();
registerContent();
registerComposer();
register();

type Navigation = ComponentProps<typeof NavigationContext>['value'];
const navigation = { ...noNavigation, isFocused: () => true, addListener: () => () => undefined };

beforeAll(() => Promise.all([initI18n('en'), loadLateReducers()]));

test('a downloaded sound plays from the phone, and gives way to the next player', async () => {
  setLocalAssetFinder(() => Promise.resolve('file:///courses/7/bells.mp3'));
  const played: string[] = [];
  const note = (what: string) => (seconds?: number) => void played.push([what, seconds].join(' ').trim());
  const open = jest.spyOn(audio, 'open').mockReturnValue({
    play: note('play'),
    pause: note('pause'),
    seek: note('seek'),
    setRate: note('rate'),
    release: note('release'),
  });
  const block = {
    type: 'core/audio',
    generatedId: 'bells',
    data: { src: 'https://harbour.example/bells.mp3' },
  };
  const { store } = renderInApp(
    <NavigationContext value={navigation as unknown as Navigation}>
      <NavigationRouteContext value={{ key: 'page', name: 'BlockScreen' }}>
        <BlocksList blocks={[block]} navigation={navigation} scrollEnabled={false} />
      </NavigationRouteContext>
    </NavigationContext>,
  );
  await screen.findByText('bells.mp3');
  const [source, on] = open.mock.calls[0]!;
  expect(source.uri).toBe('file:///courses/7/bells.mp3');
  act(() => on.load?.(65));
  fireEvent.click(screen.getByRole('button', { name: 'Play' }));
  act(() => on.progress?.(4, 65));
  fireEvent.click(screen.getByRole('button', { name: 'Back 10 seconds' }));
  fireEvent.click(screen.getByRole('button', { name: 'Forward 10 seconds' }));
  screen.getByText('0:10');
  screen.getByText('1:05');

  played.length = 0;
  act(() => void store.dispatch(makeAction('MEDIA_UPDATE_ACTIVE', { id: 'another' })));
  expect(played).toEqual(['pause']);
  fireEvent.click(screen.getByRole('button', { name: 'Play' }));
  act(() => on.end?.());
  expect(played).toEqual(['pause', 'play', 'pause', 'seek 0']);
  screen.getByRole('button', { name: 'Play' });
});

test('a page that comes anew brings its new sound', async () => {
  setLocalAssetFinder(() => Promise.resolve(null));
  const list = (name: string) => (
    <NavigationContext value={navigation as unknown as Navigation}>
      <NavigationRouteContext value={{ key: 'page', name: 'BlockScreen' }}>
        <BlocksList
          blocks={[{ type: 'core/audio', data: { src: `https://harbour.example/${name}.mp3` } }]}
          navigation={navigation}
          scrollEnabled={false}
        />
      </NavigationRouteContext>
    </NavigationContext>
  );
  const { rerender } = renderInApp(list('monday'));
  const page = () => document.querySelector('iframe')?.srcdoc;
  await waitFor(() => expect(page()).toContain('monday.mp3'));
  rerender(list('tuesday'));
  await waitFor(() => expect(page()).toContain('tuesday.mp3'));
});
