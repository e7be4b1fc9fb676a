/*
 * Turns the app's feedback form into a mail to the office. The message comes first, then an empty
 * line, the extra fields and the name and type of each attached file; an empty message is rejected
 * before any mail is made.
 */
import { reject, text } from '../../core/manners';
import type { Feature, Fields } from '../../core/types';

const subjects: Readonly<Record<string, string>> = { feedback: 'Feedback', bug: 'Bug report' };

export const feature: Feature = {
  name: 'reports',
  firstIds: {},
  routes(on) {
    on.post('fenwix-app/core/v1/feedback', 'anyone', ({ site, body, files }) => {
      const message = text(body.message).trim();
      if (message === '') reject({ message: 'Please write a message.' });
      const facts = Object.entries((body.fields ?? {}) as Fields).map(
        ([name, value]) => `${name}: ${text(value)}`,
      );
      const attached = Object.values(files).map(({ name, type }) => `Attached: ${name} (${type})`);
      // A type without a subject of its own goes out as 'Feedback'.
      site.mail.push({
        to: 'office@harbour.example',
        subject: subjects[text(body.type)] ?? 'Feedback',
        text: [message, '', ...facts, ...attached].join('\n'),
      });
      return { success: true };
    });
  },
};
