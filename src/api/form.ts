import type { FilePart, FormBody, FormField } from '@/platform/http/types';

type Value = string | number | FilePart | null | undefined;

/** A multipart form with the fields in their order; a list gives one part per element. */
export function toForm(fields: Record<string, Value | Value[]>): FormBody {
  const form: FormField[] = [];
  for (const [name, values] of Object.entries(fields)) {
    for (const value of Array.isArray(values) ? values : [values]) {
      if (value === null || value === undefined) continue;
      form.push(typeof value === 'object' ? { name, file: value } : { name, value: String(value) });
    }
  }
  return { form };
}

/** What the site asks for when it is sent a picture of a member or a group. */
export const imageForm = (action: 'bp_avatar_upload' | 'bp_cover_image_upload', uri: string) =>
  toForm({ action, file: { uri, type: 'image/jpg', name: 'image.jpg' } });
