/*
 * Renders the site screen with a prepared store and checks that a move is passed on only for a
 * confirmed choice of another site. bindRebuild gets a function that records the moves, so no app
 * is rebuilt.
 */
import { fireEvent, screen } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { bindRebuild } from '@/store/rebuild';
import { renderInApp } from '@/testing/renderInApp';

import SiteSelectionScreen from './SiteSelectionScreen';

const [harbour, island] = [
  { blog_id: 1, siteurl: 'https://harbour.example', blogname: 'Harbour' },
  { blog_id: 2, siteurl: 'https://island.example', blogname: 'Island' },
] as const;

/**
 * Loaded, idle and without an error, so that the cards show at once; Harbour is the current site.
 */
const sites = {
  sites: [harbour, island],
  selectedSite: harbour,
  sitesLoading: false,
  sitesLoadingErrorCode: null,
  restoredState: false,
};

beforeAll(() => initLanguage());

test('moves to another site only after it has been chosen and confirmed', () => {
  const moves: unknown[] = [];
  bindRebuild({ changeSite: () => {}, changeMultiSiteSite: state => moves.push(state) });
  const navigation = { dispatch: () => {}, getState: () => ({ routes: [1, 2] }) } as never;
  const { store } = renderInApp(<SiteSelectionScreen navigation={navigation} />, { sites });
  const choose = (name: string) => fireEvent.click(screen.getByRole('radio', { name }));
  const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'Switch site' }));

  expect(screen.getByRole('radio', { name: 'Harbour' }).getAttribute('aria-checked')).toBe('true');
  // Both this tap and the one after Island and back to Harbour meet a disabled button, as the
  // choice is then the current site.
  confirm();
  choose('Island');
  choose('Harbour');
  confirm();
  expect(moves).toEqual([]);
  choose('Island');
  confirm();
  expect(moves).toEqual([{ sitesState: sites, authState: store.getState().auth, selectedSite: island }]);
});
