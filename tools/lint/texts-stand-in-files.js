/** What a customer reads or hears stands in the content files, where a market can change it. */
import Handlebars from 'handlebars';

const message = 'A text for customers belongs in the texts of its folder.';
const spoken = 'aria-label|alt|data-error|label|placeholder|title';

/** Reports whatever one of the selectors finds. */
const ruleOf = (...selectors) => ({
  meta: { type: 'problem', schema: [] },
  create: (context) => ({ [selectors.join(', ')]: (node) => context.report({ node, message }) }),
});

const shownKeys = 'content|error|header|heading|help|label|leftLabel|rightLabel|text|title';
const shown = `Property[key.name=/^(${shownKeys})$/]`;

export const noTextsInLegacyCode = ruleOf(
  `${shown} > Literal[value=/^[A-Z]/]`,
  `${shown} > :matches(LogicalExpression, ConditionalExpression) > Literal[value=/^[A-Z]/]`,
);

export const noTextsInScreens = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const check = (node, text) => {
      const loc = context.sourceCode.parserServices.convertNodeSourceSpanToLoc(node.sourceSpan);
      if (hasWord(text)) context.report({ loc, message });
    };
    return {
      Text: (node) => check(node, node.value),
      BoundText: (node) => check(node, node.value.ast.strings?.join(' ') ?? ''),
      [`TextAttribute[name=/^(${spoken}|a11yAria|labelText|text)$/]`]: (node) => check(node, node.value),
    };
  },
};

/** The bank's name is the same in every language. */
const hasWord = (text) => /\p{L}{2}/u.test(text.replace(/&\w+;|Quenlo/g, ''));

/** The lines of a legacy template that have a text: between tags, in an attribute or handed to a partial. */
function linesWithTexts(source) {
  const lines = [];
  const lineAt = (index) => source.slice(0, index).split('\n').length;
  const visitor = new Handlebars.Visitor();
  visitor.StringLiteral = ({ value, loc }) =>
    /^[A-Z][a-z']*([ .,?!]|$)/.test(value) && lines.push(loc.start.line);
  visitor.accept(Handlebars.parse(source));

  const blank = (part) => part.replace(/./g, ' ');
  const markup = source.replace(/\{\{!--.*?--\}\}|\{\{.*?\}\}/gs, blank);
  for (const found of markup.matchAll(new RegExp(`\\s(?:${spoken})="([^"]*)"`, 'g')))
    if (hasWord(found[1])) lines.push(lineAt(found.index));
  for (const [index, line] of markup
    .replace(/<[^>]*>/g, blank)
    .split('\n')
    .entries())
    if (hasWord(line)) lines.push(index + 1);
  return lines;
}

/** The linter has no parser for these templates, and needs none: the processor finds all there is to report. */
export function noTextsInTemplates() {
  const found = new Map();
  return {
    meta: { name: 'no-texts-in-templates' },
    preprocess(source, file) {
      found.set(file, linesWithTexts(source));
      return [];
    },
    postprocess: (_, file) => found.get(file).map((line) => ({ line, column: 1, severity: 2, message })),
  };
}
