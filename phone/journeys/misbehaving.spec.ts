import type { Fault } from '../../site/core/control';
import { expect, test } from './fixture';
import { screens, visit } from './screens';

const answers: Record<string, Partial<Fault>> = {
  late: { delay: 600 },
  'with 500': { answer: { status: 500 } },
  'with a web page': { answer: { html: true } },
  'with an empty list': { answer: { empty: 'list' } },
  'with an empty record': { answer: { empty: 'record' } },
  'with null': { answer: { body: null } },
  'with rubbish': { answer: { body: [{ id: 7 }, null, { id: 'x', title: null, _embedded: null }] } },
};

for (const [how, fault] of Object.entries(answers))
  test(`every screen copes with a site that answers ${how}`, async ({ start, site }) => {
    const started = await start();
    await started.member.signIn('maya');
    await site.control.fault({ match: {}, ...fault });
    const endless: (string | undefined)[] = [];
    for (const name of screens) endless.push(await visit(started, name, () => started.member.open(name)));
    await site.control.clear();
    expect(endless.filter(Boolean)).toEqual([]);
  });
