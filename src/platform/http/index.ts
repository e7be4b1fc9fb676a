import { withLimit } from './limit';
import { exchange, type Kind, pastCache } from './transport';
import type { Http } from './types';

interface Part {
  name?: string; // of a file
  headers: Readonly<Record<string, string>>;
}
/** As the toolkit has it on phones. */
interface PhoneForm extends FormData {
  getParts(): Part[];
}

function plainlyNamed(part: Part): Part {
  if (!part.name) return part;
  const name = part.name.replaceAll('/', '_').replace(/["\r\n]/g, encodeURIComponent);
  const disposition = part.headers['content-disposition']?.replace(/; filename=.*/, '') ?? '';
  return {
    ...part,
    headers: { ...part.headers, 'content-disposition': `${disposition}; filename="${name}"` },
  };
}

const phone: Kind = {
  headers: pastCache,
  /** Android sends no file without a type, and members have kinds of files that nobody here knows. */
  file: file => ({ ...file, type: file.type || 'application/octet-stream' }),
  /** The toolkit writes names of files as in an address, and sites keep them so: "Plan%20B.pdf". */
  form() {
    const form = new FormData() as PhoneForm;
    const parts = form.getParts.bind(form);
    form.getParts = () => parts().map(plainlyNamed);
    return form;
  },
};

export { HttpError } from './errors';
export const http: Http = {
  send: withLimit((request, onLife) => exchange(request, phone, onLife), { uploadsTell: true }),
};
