/** Decides what of a text is read at all. */
export interface Sanitiser {
  keepsTag(name: string): boolean; // what a refused one holds stays
  keepsAttribute(name: string, tag: string): boolean;
}

const tags = new Set(
  (
    'a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup dd del details ' +
    'dfn div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hgroup hr i img ins kbd li main mark nav ' +
    'ol p pre q s samp section small span strike strong sub summary sup table tbody td tfoot th thead time tr tt u ul ' +
    'var wbr'
  ).split(' '),
);
const attributes = new Set(
  'align alt class colspan data-lazy-src data-src dir height hidden href id lang name open reversed rowspan src start type value width'.split(
    ' ',
  ),
);

/** Texts and pictures: no frames, players, fields or styles of the site's own pages. */
export const usualSanitiser: Sanitiser = {
  keepsTag: name => tags.has(name),
  keepsAttribute: name => attributes.has(name),
};

const previewTags = new Set(
  (
    'a abbr article b blockquote br caption code del details div em h1 h2 h3 h4 h5 h6 hr i img ins kbd li main mark ' +
    'ol p pre section span strike strong sub summary sup table tbody td th thead tr ul figure'
  ).split(' '),
);
const previewAttributes: Readonly<Record<string, readonly string[]>> = {
  a: ['class', 'href'],
  p: ['class'],
  div: ['class'],
  span: ['class'],
  img: ['alt', 'class', 'data-lazy-src', 'data-src', 'height', 'src', 'width'],
};

/** For the beginning of a long text: its words. */
export const previewSanitiser: Sanitiser = {
  keepsTag: name => previewTags.has(name),
  keepsAttribute: (name, tag) => previewAttributes[tag]?.includes(name) ?? false,
};

/** For callers that draw more than texts. Scripts never run: nothing here could. */
export const openSanitiser: Sanitiser = { keepsTag: () => true, keepsAttribute: () => true };
