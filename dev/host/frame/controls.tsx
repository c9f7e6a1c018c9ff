import { type ReactNode, useId } from 'react';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2>{title}</h2>
      {children}
    </section>
  );
}

type ChoiceProps<Value> = {
  label: string;
  options: readonly (readonly [Value, string])[];
  chosen: Value;
  onChoose: (value: Value) => void;
};

/**
 * A row of buttons. `onChoose` is also called for the button that is already chosen: while the app prompts for a sign-in,
 * a click on "Nobody" declines the prompt.
 */
export function Choice<Value extends string | number | boolean | null>(props: ChoiceProps<Value>) {
  const { label, options, chosen, onChoose } = props;
  return (
    <fieldset className="choice">
      <legend>{label}</legend>
      {options.map(([value, text]) => (
        <button key={text} type="button" aria-pressed={value === chosen} onClick={() => onChoose(value)}>
          {text}
        </button>
      ))}
    </fieldset>
  );
}

type CheckboxProps = { label: string; isOn: boolean; onChange: (isOn: boolean) => void };

export function Checkbox({ label, isOn, onChange }: CheckboxProps) {
  return (
    <label className="checkbox">
      <input type="checkbox" checked={isOn} onChange={(event) => onChange(event.target.checked)} />
      {label}
    </label>
  );
}

type SelectProps = { label: string; options: readonly string[]; chosen: string; onChoose: (option: string) => void };

export function Select({ label, options, chosen, onChoose }: SelectProps) {
  // The URL can set a value that isn't offered.
  const shown = options.includes(chosen) ? options : [chosen, ...options];
  return (
    <label className="field">
      {label}
      <select value={chosen} onChange={(event) => onChoose(event.target.value)}>
        {shown.map((option) => (
          <option key={option}>{option}</option>
        ))}
      </select>
    </label>
  );
}

type FieldProps = {
  label: string;
  value?: string;
  placeholder?: string;
  suggestions?: readonly string[];
  onEnter: (text: string) => void;
};

/**
 * Calls `onEnter` on the Enter key, on blur or once a suggestion is chosen, then shows `value` again. Enter keeps the
 * focus for the next input.
 */
export function Field({ label, value = '', placeholder = '', suggestions = [], onEnter }: FieldProps) {
  const list = useId();
  const submit = (input: HTMLInputElement) => {
    const entered = input.value.trim();
    input.value = value;
    if (entered !== value) onEnter(entered);
  };
  return (
    <label className="field">
      {label}
      <input
        key={value}
        defaultValue={value}
        placeholder={placeholder}
        list={list}
        onBlur={({ currentTarget }) => submit(currentTarget)}
        onChange={({ currentTarget, nativeEvent }) => isSuggestionChosen(nativeEvent) && submit(currentTarget)}
        onKeyDown={({ key, currentTarget }) => key === 'Enter' && submit(currentTarget)}
      />
      <datalist id={list}>
        {suggestions.map((suggestion) => (
          <option key={suggestion} value={suggestion} />
        ))}
      </datalist>
    </label>
  );
}

/** Firefox reports a chosen suggestion as replaced text. Chrome and Safari don't say what kind of input it is. */
const isSuggestionChosen = (input: Event) => !('inputType' in input) || input.inputType === 'insertReplacementText';

type EntriesProps<Value> = {
  entries: Readonly<Record<string, Value>> | undefined;
  /** The value of a newly added name. */
  first: Value;
  placeholder: string;
  suggestions?: readonly string[];
  control: (name: string, value: Value, change: (value: Value) => void) => ReactNode;
  onChange: (entries: Record<string, Value> | null) => void;
};

/** Edits named values. Lists only those that replace a value of the app. */
export function Entries<Value>({ entries = {}, first, control, onChange, ...field }: EntriesProps<Value>) {
  const remove = (name: string) => {
    const { [name]: _, ...others } = entries;
    onChange(Object.keys(others).length > 0 ? others : null);
  };
  return (
    <>
      {Object.entries(entries).map(([name, value]) => (
        <div key={name} className="entry">
          {control(name, value, (next) => onChange({ ...entries, [name]: next }))}
          <button type="button" aria-label={`Remove ${name}`} onClick={() => remove(name)}>
            ×
          </button>
        </div>
      ))}
      <Field label="Add" {...field} onEnter={(name) => onChange({ ...entries, [name]: first })} />
    </>
  );
}
