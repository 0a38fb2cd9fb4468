const { useEffect } = require('react');

exports.KeyboardProvider = ({ children }) => children;

/** The phone calls what listens whenever its keyboard has moved. */
exports.useKeyboardHandler = ({ onEnd }) => {
  useEffect(() => globalThis.followKeyboard(onEnd), [onEnd]);
};
