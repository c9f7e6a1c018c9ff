import { offByDefault, onByDefault } from '~/core/features/featureNames';
import { availableLocale, defaultLocale } from '~/resources/locales';
import { HOSTS } from '~/sdk/services/hosts';
import type { DevHost } from '../devHost';
import { getPresetChanges, isPresetActive, presetNames, presets } from '../presets';
import { type HostSettings, needsCustomHost } from '../settings';
import { Checkbox, Choice, Entries, Field, Section, Select } from './controls';
import type { Size } from './DevPage';

const remoteSettings = ['isTolloOwner', 'isJ4Eligible', 'hasUsedBazro', 'hasLapsedBazro'];

type PanelProps = {
  settings: HostSettings;
  size: Size;
  onSize: (size: Size) => void;
  onStartOver: () => void;
};

/** Controls for the host settings. The screen's page applies them. */
export function Panel({ settings, size, onSize, onStartOver }: PanelProps) {
  const set = (changes: Record<string, unknown>) =>
    whenLoaded((devHost) => {
      try {
        devHost.set(changes);
      } catch (error) {
        alert(error); // usually a misspelled name
      }
    });
  const emit = (name: string, payload?: unknown) => () => whenLoaded((devHost) => devHost.emit(name, payload));
  const { user, position, permissions = { location: position !== undefined, notifications: false } } = settings;
  return (
    <aside className="panel">
      <Section title="Preset">
        <div className="presets">
          {presetNames.map((name) => (
            <button
              key={name}
              type="button"
              aria-pressed={isPresetActive(settings, name)}
              onClick={() => set(getPresetChanges(name))}
            >
              {presets[name].title}
            </button>
          ))}
        </div>
      </Section>
      <Section title="Customer">
        <Choice
          label="Signed in"
          options={[
            [null, 'Nobody'],
            ['ann', 'Ann'],
            ['sam', 'Sam'],
          ]}
          chosen={user?.name ?? null}
          onChoose={(name) => set({ user: name && { ...user, name } })}
        />
        {user && (
          <Checkbox label="Member" isOn={user.isSolvo} onChange={(isSolvo) => set({ user: { ...user, isSolvo } })} />
        )}
      </Section>
      <Section title="Device">
        <Choice
          label="Size"
          options={[
            ['phone', 'Phone'],
            ['tablet', 'Tablet'],
          ]}
          chosen={size}
          onChoose={onSize}
        />
        <Choice
          label="Network"
          options={[
            [true, 'On'],
            [false, 'Off'],
          ]}
          chosen={settings.connected ?? true}
          onChoose={(connected) => set({ connected })}
        />
        <Choice
          label="Text"
          options={[
            [1, '1×'],
            [1.5, '1.5×'],
            [2, '2×'],
          ]}
          chosen={settings.textScale ?? 1}
          onChoose={(textScale) => set({ textScale })}
        />
      </Section>
      <Section title="Page">
        <div className="events">
          <button type="button" onClick={emit('OnNavigateIn')}>
            Show
          </button>
          <button type="button" onClick={emit('OnNavigateOut')}>
            Leave
          </button>
          <button
            type="button"
            title="Restores the lists, and shows onboarding, tour and tips again"
            onClick={onStartOver}
          >
            Start over
          </button>
        </div>
        {/* Only the chain's shell handles this event. */}
        {!needsCustomHost(settings) && (
          <Field
            label="Add item"
            placeholder="as from the savings tab"
            onEnter={(name) => emit('AddItem', { name })()}
          />
        )}
        <Field
          label="Launch URL"
          value={settings.url}
          placeholder="www.greyvale.example"
          onEnter={(url) => set({ url: url || null })}
        />
      </Section>
      <Section title="Region and location">
        <Select
          label="Marketplace"
          options={Object.keys(HOSTS)}
          chosen={settings.marketplace ?? 'US'}
          onChoose={(marketplace) => set({ marketplace: marketplace === 'US' ? null : marketplace })}
        />
        <Select
          label="Locale"
          options={Object.keys(availableLocale)}
          chosen={settings.locale ?? defaultLocale}
          onChoose={(locale) => set({ locale: locale === defaultLocale ? null : locale })}
        />
        <Field
          label="Position"
          value={position && `${position.latitude}, ${position.longitude}`}
          placeholder="latitude, longitude"
          onEnter={(text) => set({ position: positionOf(text) })}
        />
        <Checkbox
          label="Location allowed"
          isOn={permissions.location}
          onChange={(location) => set({ permissions: { ...permissions, location } })}
        />
        <Checkbox
          label="Notifications allowed"
          isOn={permissions.notifications}
          onChange={(notifications) => set({ permissions: { ...permissions, notifications } })}
        />
      </Section>
      <Section title="Feature flags">
        <Entries
          entries={settings.flags}
          first={true}
          placeholder="isListSdkV2Enabled"
          suggestions={[...offByDefault, ...onByDefault]}
          control={(name, isOn, change) => <Checkbox label={name} isOn={isOn} onChange={change} />}
          onChange={(flags) => set({ flags })}
        />
      </Section>
      <Section title="Experiments">
        <Entries
          entries={settings.treatments}
          first="T1"
          placeholder="name of an experiment"
          suggestions={['GVM_NORRA_SHOPPING_LIST_RECS_PILLS_CX_273140']}
          control={(name, treatment, change) => <Field label={name} value={treatment} onEnter={change} />}
          onChange={(treatments) => set({ treatments })}
        />
      </Section>
      <Section title="Remote settings">
        <Entries
          entries={settings.remoteSettings}
          first="true"
          placeholder="isJ4Eligible"
          suggestions={remoteSettings}
          control={(name, value, change) => <Field label={name} value={value} onEnter={change} />}
          onChange={(values) => set({ remoteSettings: values })}
        />
      </Section>
    </aside>
  );
}

/** Retries in each frame until the screen has loaded. Calls stay in order. */
function whenLoaded(callback: (devHost: DevHost) => void): void {
  if (window.devHost) callback(window.devHost);
  else requestAnimationFrame(() => whenLoaded(callback));
}

function positionOf(text: string) {
  const [latitude, longitude] = text.split(',').map(Number);
  return Number.isFinite(latitude) && Number.isFinite(longitude) ? { latitude, longitude } : null;
}
