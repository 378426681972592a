import { useEffect, useState } from "react";
import { turnOnPushes } from "~/data/notifications/push-token";
import { allowPush, isPushAllowed, type PushSwitch } from "~/data/settings/push-switches";
import { canAskForPush, isPushRefused } from "~/platform/service-worker";
import { PillButton } from "~/ui/buttons/action-buttons";
import { SwitchButton } from "~/ui/controls/switch-button";
import { Screen } from "~/ui/navigation/screen";
import styles from "./settings.module.css";
import { text } from "./texts";

const kinds: readonly (readonly [PushSwitch, () => string])[] = [
  ["LIKE", () => text("Likes")],
  ["COMMENT", () => text("Comments")],
  ["FOLLOW", () => text("New followers")],
];

/** Which push messages come, for all accounts of the phone. */
export const PushSettings = () => (
  <Screen title={text("Notifications")}>
    <div className={styles.switches}>
      <TurnOn />
      <h2>{text("When the app is closed")}</h2>
      <Switches app="closed" />
      <h2>{text("When the app is open")}</h2>
      <Switches app="open" />
    </div>
  </Screen>
);

/** Without the browser's leave nothing comes, whatever the switches say. */
function TurnOn() {
  const [canAsk, setCanAsk] = useState(canAskForPush);
  if (!canAsk && !isPushRefused()) return null;
  const turnOn = async () => {
    await turnOnPushes();
    setCanAsk(canAskForPush());
  };
  return (
    <div>
      <span>{text("Notifications are off on this phone.")}</span>
      {canAsk && (
        <PillButton filled onClick={() => void turnOn()}>
          {text("Turn on")}
        </PillButton>
      )}
    </div>
  );
}

function Switches({ app }: { app: "open" | "closed" }) {
  const [allowed, setAllowed] = useState<readonly boolean[] | null>(null);
  useEffect(() => {
    void Promise.all(kinds.map(([kind]) => isPushAllowed(kind, app))).then(setAllowed);
  }, [app]);
  return kinds.map(([kind, name], index) => (
    <div key={kind}>
      <span>{name()}</span>
      {allowed && (
        <SwitchButton
          label={name()}
          left={text("Off")}
          right={text("On")}
          startsRight={allowed[index]}
          width="20%"
          onChange={(isAllowed) => void allowPush(kind, app, isAllowed)}
        />
      )}
    </div>
  ));
}
