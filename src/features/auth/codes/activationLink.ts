interface Activation {
  email: string;
  code: string;
}

/** Older e-mails carry a record in Base64 behind the first "=". */
function fromLaunchCode(link: string): Activation | undefined {
  try {
    const { action, email, code } = JSON.parse(atob(link.split('=')[1] ?? '')) as Record<string, unknown>;
    return action === 'activation' && email && code
      ? { email: String(email), code: String(code) }
      : undefined;
  } catch {
    return undefined;
  }
}

/** What a link of the activation e-mail says; any other link says nothing. */
export function readActivationLink(url: string): Activation | undefined {
  const link = url.split('://').at(-1) ?? '';
  if (link.includes('app-launch-code')) return fromLaunchCode(link);
  const segments = link.split('/').filter(Boolean);
  if (segments[0] !== 'activation' || segments.length < 2) return undefined;
  const [email, code] = (segments.at(-1) ?? '').split(':');
  return email && code ? { email, code } : undefined;
}
