/**
 * Sends one request through XMLHttpRequest and resolves with status, headers and body; a failed
 * exchange resolves too, so tests compare it like an answer.
 */
export type Reply = { status: number; header(name: string): string | null; body: unknown };

/** As a browser sends it from another origin, so that the exposed headers are tested too. Status 0: no answer. */
export const request = (
  url: string,
  {
    method = 'GET',
    headers = {},
    body,
  }: { method?: string; headers?: Record<string, string>; body?: object | string } = {},
): Promise<Reply> =>
  new Promise(resolve => {
    const asked = new XMLHttpRequest();
    asked.open(method, url);
    for (const [name, value] of Object.entries(headers)) asked.setRequestHeader(name, value);
    // A form goes out as it is, since only the browser knows the multipart boundary for its
    // content type.
    const isRecord = typeof body === 'object' && !(body instanceof FormData);
    if (isRecord) asked.setRequestHeader('content-type', 'application/json');
    asked.onloadend = () => {
      const isJson = asked.getResponseHeader('content-type')?.includes('json');
      // An empty text stays '' even under a JSON type: JSON.parse would throw on it.
      const text = asked.responseText;
      resolve({
        status: asked.status,
        header: name => asked.getResponseHeader(name),
        body: isJson && text ? (JSON.parse(text) as unknown) : text,
      });
    };
    asked.send(isRecord ? JSON.stringify(body) : body);
  });
