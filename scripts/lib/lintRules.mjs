import { createRequire } from 'node:module';
import path from 'node:path';

const glyphs = createRequire(import.meta.url)('../icons/glyphs.json');

/** Not the "&" of HTML, "&#038;". */
const color = /#(?!038;)(?:[\da-f]{8}|[\da-f]{6}|[\da-f]{3,4})\b|rgba?\([^)]*\)/gi;

/** Black and white lie over pictures and in shadows, where no customer's colour is below them. */
const isBlackOrWhite = text =>
  /^#(?:0{3}|0{6}|f{3}|f{6})(?:[\da-f]{1,2})?$/i.test(text) ||
  /^rgba?\(\s*(0\s*,\s*0\s*,\s*0|255\s*,\s*255\s*,\s*255)\b/i.test(text);

const noRawColors = {
  create(context) {
    const look = (node, text) => {
      const raw = text.match(color)?.find(each => !isBlackOrWhite(each));
      if (raw)
        context.report({
          node,
          message: `${raw}: take a colour of the theme (useTheme().colors), which can be read on every customer's ground.`,
        });
    };
    return {
      Literal: node => typeof node.value === 'string' && look(node, node.value),
      TemplateElement: node => look(node, node.value.raw),
    };
  },
};

/** A number keeps its size where the customer's typography scales the texts beside it. */
const noRawTextSizes = {
  create: context => ({
    Property: ({ key, value }) => {
      if (key.name === 'fontSize' && typeof value.value === 'number')
        context.report({
          node: value,
          message: `fontSize ${value.value}: take a text style of the theme (useTheme().global), or calcFontSize(${value.value}), which follows the customer's scale.`,
        });
    },
  }),
};

/** A comparison of the type tells the compiler nothing of the fields, and invites a cast. */
const noComparedActions = {
  create: context => ({
    BinaryExpression: ({ left, right }) => {
      const isType = left.type === 'MemberExpression' && left.property.name === 'type';
      if (isType && right.type === 'Literal' && /^[A-Z]+_[A-Z_]+$/.test(String(right.value)))
        context.report({
          node: right,
          message:
            "Ask isAction(action, '…'), or on('…') in a filter: then the compiler knows what the action carries.",
        });
    },
  }),
};

/** The compiler takes the name in a constant for any text, and an unknown one draws nothing. */
const noUnknownGlyphs = {
  create: context => ({
    Property: ({ key, value }) => {
      const names = value.type === 'ConditionalExpression' ? [value.consequent, value.alternate] : [value];
      for (const node of key.name === 'fontIconName' ? names : [])
        if (typeof node.value === 'string' && !(node.value in glyphs))
          context.report({ node, message: `No glyph "${node.value}" in scripts/icons/glyphs.json.` });
    },
  }),
};

/** The linter knows the floors by the names in "@/…": a way into another room by "../" would pass unseen. */
const noWayAround = {
  create(context) {
    const roomOf = file => /\/src\/([^/]+)\//.exec(file)?.[1];
    return {
      ImportDeclaration({ source }) {
        if (!source.value.startsWith('..')) return;
        const room = roomOf(path.resolve(path.dirname(context.filename), source.value));
        if (room && room !== roomOf(context.filename))
          context.report({ node: source, message: `Import from src/${room} by @/${room}/….` });
      },
    };
  },
};

export default {
  meta: { name: 'app' },
  rules: {
    'no-raw-colors': noRawColors,
    'no-raw-text-sizes': noRawTextSizes,
    'no-compared-actions': noComparedActions,
    'no-unknown-glyphs': noUnknownGlyphs,
    'no-way-around': noWayAround,
  },
};
