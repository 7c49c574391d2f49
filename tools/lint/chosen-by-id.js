/**
 * The first account of a list is not the customer's choice. What he has chosen is found by its id, and what stands there
 * before he does by `onlyOne` or `proposed` of `#base/told`. The first after sorting is the most or the latest.
 */
const isId = ({ name }) => /^id$|(Id|ID|UUID)$/.test(name);

/** Elements of the page have an id, too. */
const isElement = (entry) => entry.getProperty('nodeType') !== undefined;

const isSorted = ({ type, callee }) =>
  type === 'CallExpression' && /^(sort|toSorted)$/.test(callee.property?.name);

export const chosenById = {
  meta: {
    type: 'problem',
    schema: [],
    messages: { first: 'Why this one? Find it by its id, or take `onlyOne` or `proposed`.' },
  },
  create(context) {
    const { esTreeNodeToTSNodeMap, program } = context.sourceCode.parserServices;
    const checker = program.getTypeChecker();
    const check = (node, list) => {
      const type = checker.getNonNullableType(checker.getTypeAtLocation(esTreeNodeToTSNodeMap.get(list)));
      const entry = checker.isTupleType(type) ? undefined : type.getNumberIndexType();
      if (entry && !isElement(entry) && !isSorted(list) && entry.getProperties().some(isId))
        context.report({ node, messageId: 'first' });
    };
    return {
      'MemberExpression[computed=true][property.value=0]': (node) => check(node, node.object),
      'CallExpression[callee.property.name="at"][arguments.0.value=0]': (node) =>
        check(node, node.callee.object),
      'VariableDeclarator[id.type="ArrayPattern"][id.elements.length=1][init]': (node) =>
        check(node.id, node.init),
    };
  },
};
