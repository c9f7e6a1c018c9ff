import { useState } from 'react';

/** Whether a section is collapsed. A change of `shouldCollapse` overrides the customer's choice. */
export function useCollapsed(shouldCollapse: boolean): [isCollapsed: boolean, toggle: () => void] {
  const [isCollapsed, setIsCollapsed] = useState(shouldCollapse);
  const [lastInput, setLastInput] = useState(shouldCollapse);
  if (shouldCollapse !== lastInput) {
    setLastInput(shouldCollapse);
    setIsCollapsed(shouldCollapse);
  }
  return [isCollapsed, () => setIsCollapsed(!isCollapsed)];
}
