const message = 'A hook that runs only sometimes ends the screen once that changes: give what is drawn with it a component of its own.';

/** `react/rules-of-hooks` knows `useX()` and `React.useX()`, not the hooks of a handle: `pieScreen.useOpen()`. */
const hooksOfHandles = {
  create: (context) => ({
    CallExpression(node) {
      const { callee } = node;
      if (callee.type !== 'MemberExpression' || !/^use[A-Z]/.test(callee.property.name ?? '') || callee.object.name === 'jest') return;
      for (let child = node, { parent } = node; parent && !/Function/.test(parent.type); child = parent, { parent } = parent) {
        const runsSometimes =
          parent.type === 'LogicalExpression' ? parent.right === child : /^(Conditional|If)/.test(parent.type) && parent.test !== child;
        if (runsSometimes) return context.report({ node, message });
      }
    },
  }),
};

export default { meta: { name: 'house' }, rules: { 'hooks-of-handles': hooksOfHandles } };
