/**
 * What the bank has left out is unknown. A number, a yes or a word in its place would be a fact that nobody has stated:
 * `limit ?? 0`, `isActive ?? false`, `currency || 'USD'`, `({ price = 1 }) => …`.
 */

/** By these marks of `#base/told` and `#base/money` the compiler knows what the bank has told. */
const mark = /^__@(told|notation|unheard)@/;

const isTold = (type) =>
  type.isUnion()
    ? type.types.some(isTold)
    : type.getProperties().some(({ escapedName }) => mark.test(escapedName));

/** What the customer has typed is his. */
const isTyped = ({ type, callee }) => type === 'CallExpression' && callee.property?.name === 'readTyped';

const isFact = (node) =>
  (node.type === 'Literal' && node.value !== '' && node.value !== null) ||
  (node.type === 'UnaryExpression' && isFact(node.argument));

export const nothingMadeUp = {
  meta: {
    type: 'problem',
    schema: [],
    messages: { madeUp: 'The bank has not told this: let it stay unknown, up to the screen or the request.' },
  },
  create(context) {
    const { esTreeNodeToTSNodeMap, program } = context.sourceCode.parserServices;
    const checker = program.getTypeChecker();
    const check = (node, known, otherwise) => {
      if (
        isFact(otherwise) &&
        !isTyped(known) &&
        isTold(checker.getTypeAtLocation(esTreeNodeToTSNodeMap.get(known)))
      )
        context.report({ node: otherwise, messageId: 'madeUp' });
    };
    return {
      'LogicalExpression[operator=/^([?][?]|[|][|])$/]': (node) => check(node, node.left, node.right),
      AssignmentPattern: (node) => check(node, node.left, node.right),
    };
  },
};
