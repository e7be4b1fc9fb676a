/*
 * Checks what a member sees in place of closed content. Tables feed coverHeader the facts of a
 * screen and Cover the height kept for the tab bar. AccessWrapper is drawn with a record that
 * denies access, and the target of its button is read from a navigator whose dispatch is a mock.
 * The last test leaves access open and checks that a change of rules reloads only for the
 * wrapper's own page type.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { tellAccessChange } from '@/navigation/access/accessChanges';
import { getNavigationService } from '@/navigation/service';
import { KeptForTabBar } from '@/navigation/tabBarHeight';
import { device } from '@/platform/device';
import type { RestrictContentRecord } from '@/records/common';
import { renderInApp } from '@/testing/renderInApp';

import AccessWrapper from './AccessWrapper';
import { Cover, coverHeader } from './Cover';

// Each row ends with the expected isShown and hasTitle. A post outside a tab root with a teaser
// gives [true, false]: a header, but without the title.
test.each([
  ['posts', false, false, [true, true]],
  ['posts', false, true, [true, false]],
  ['posts', true, true, [false, false]],
  ['learndash_courses', true, false, [true, true]],
  ['pages', true, true, [true, true]],
  ['app_pages', false, false, [false, false]],
] as const)(
  'header over closed %s, tab root: %s, teaser: %s',
  (pageType, isTabRoot, hasTeaser, [isShown, hasTitle]) => {
    const facts = { pageType, isTabRoot, hasTeaser };
    const header = coverHeader({ ...facts, screenTitle: 'Title' });
    expect(header.isShown).toBe(isShown);
    expect(header.isShown && header.hasTitle).toBe(hasTitle);
    // The same facts without a screenTitle give no header, whatever the row says.
    expect(coverHeader(facts).isShown).toBe(false);
  },
);

test.each([
  [0, '50px'],
  [50, '0px'], // the screen ends above the bar: a gap would show what is closed
])('on iPhones a closed tab that keeps %d points for its bar is covered down to the bar', (kept, bottom) => {
  jest.spyOn(device, 'os', 'get').mockReturnValue('ios');
  renderInApp(
    <KeptForTabBar value={kept}>
      <Cover pageType="app_pages" isTabRoot hasTeaser={false} navigation={{} as never}>
        <p>Closed</p>
      </Cover>
    </KeptForTabBar>,
  );
  // The offset is read two levels above the text, so one more wrapper inside Cover would move what
  // is checked here.
  expect(screen.getByText('Closed').parentElement?.parentElement?.style.bottom).toBe(bottom);
  jest.restoreAllMocks();
});

const closed = (content: RestrictContentRecord) => ({ can_access: false, restrict_message: { content } });

test.each<[RestrictContentRecord, unknown]>([
  [
    { button_action: 'app_page', app_page_id: 7 },
    { name: 'AccessPageScreen', params: { pageId: 7 } },
  ],
  [
    { button_action: 'iap_product', iap_product_id: 9 },
    { name: 'ProductSingleScreen', params: { productId: 9 } },
  ],
  [{ button_action: 'iap_products' }, { name: 'AppLockScreen' }],
  [{ button_action: 'else' }, undefined],
])('the way to access: %j', (content, target) => {
  const dispatch = jest.fn();
  getNavigationService().setNavigator({ dispatch, getRootState: () => undefined, isFocused: () => true });
  // The title holds an HTML entity and the heading is looked up with a plain ampersand, so it has
  // to be decoded on the way.
  const accessObject = closed({ title: 'Members &amp; friends', button_text: 'Join', ...content });
  renderInApp(<AccessWrapper pageType="posts" accessObject={accessObject} />);
  screen.getByRole('heading', { name: 'Members & friends' });
  fireEvent.click(screen.getByText('Join'));
  const asked = dispatch.mock.calls.map(([action]) => (action as { payload: unknown }).payload);
  // Arrays have to match in length, too, so [] proves that an unknown button_action dispatches
  // nothing; extra keys in a payload are let through.
  expect(asked).toMatchObject(target ? [target] : []);
  // The service is shared between tests, so the navigator is taken out again.
  getNavigationService().setNavigator(null);
});

test('new rules for its kind of content reload a page, closed or not', () => {
  let reloads = 0;
  const refresh = () => {
    reloads += 1;
  };
  renderInApp(
    <AccessWrapper pageType="posts" accessObject={{ can_access: true }} refresh={refresh}>
      content
    </AccessWrapper>,
  );
  act(() => tellAccessChange(['pages']));
  // Only this second call names posts, which makes the count 1.
  act(() => tellAccessChange(['pages', 'posts']));
  expect(reloads).toBe(1);
});
