/** Who knows only the bank's name for an operation learns from its row what it does: few of these names say it. */
const isRow = 'ExportNamedDeclaration Property[key.value=/[/]/]';

const isOfForms = ({ parent: { parent } }) => parent.parent.typeAnnotation?.typeName?.name === 'FormRows';

export const rowsSayWhatTheyDo = {
  meta: {
    type: 'suggestion',
    schema: [],
    messages: { silent: 'Say in a comment above the row, or above each of its steps, what it does.' },
  },
  create(context) {
    const says = (node) =>
      context.sourceCode.getCommentsBefore(node).some(({ value }) => value.startsWith('*'));
    return {
      [isRow](node) {
        const steps = isOfForms(node) ? (node.value.properties ?? []) : [];
        if (!says(node) && !(steps.length > 0 && steps.every(says)))
          context.report({ node: node.key, messageId: 'silent' });
      },
    };
  },
};
