/** A root service outlives every customer: whatever it can remember has to say for how long it does. */
const holders = /^(Map|Set|WeakMap|WeakSet|BehaviorSubject|ReplaySubject|AsyncSubject)$/;

const argumentOf = (node, decorator) =>
  node.decorators?.find(({ expression }) => expression.callee?.name === decorator)?.expression.arguments[0];

const isRootService = (node) =>
  argumentOf(node, 'Injectable')?.properties?.some(({ key }) => key.name === 'providedIn');

/** Can be filled although the field is read-only. A record that has members is a table, as a rule. */
const isHolder = (value) =>
  (value?.type === 'NewExpression' && holders.test(value.callee.name)) ||
  (value?.type === 'CallExpression' && value.callee.name === 'signal') ||
  (value?.type === 'ArrayExpression' && value.elements.length === 0) ||
  (value?.type === 'ObjectExpression' && value.properties.length === 0);

const isPlain = (value) =>
  value?.type === 'Literal' ||
  value?.name === 'undefined' ||
  (value?.type === 'UnaryExpression' && value.operator === '-');

export const stateSaysHowLong = {
  meta: {
    type: 'problem',
    messages: {
      silent: "Say how long this lasts: `@Lasts('session')`, `@Lasts('page')`, `perSession` or a `Road`.",
      routed: 'The router keeps these for the next customer: use a `Road`, or a root service.',
      shared:
        'Begin with a plain value, such as `= undefined`. Lists, records and streams need `perSession`.',
    },
  },
  create: (context) => ({
    'ObjectExpression > Property[key.name="providers"]'(node) {
      if (node.parent.properties.some(({ key }) => key?.name === 'path'))
        context.report({ node, messageId: 'routed' });
    },
    PropertyDefinition(node) {
      const span = argumentOf(node, 'Lasts')?.value;
      const canChange = !node.readonly || isHolder(node.value);
      if (span === 'session' && !isPlain(node.value)) context.report({ node, messageId: 'shared' });
      if (!span && canChange && isRootService(node.parent.parent))
        context.report({ node, messageId: 'silent' });
    },
  }),
};

/** A module outlives every customer too. A list or a map that begins with members is a table. */
export const noStateInModules = {
  meta: {
    type: 'problem',
    messages: { kept: 'Nobody clears this when the session ends: keep it in a `Road`, or by `perSession`.' },
  },
  create: (context) => ({
    ':matches(Program, ExportNamedDeclaration) > VariableDeclaration > VariableDeclarator'(node) {
      const canChange = node.parent.kind !== 'const' || (isHolder(node.init) && !node.init.arguments?.length);
      if (canChange) context.report({ node, messageId: 'kept' });
    },
  }),
};
