import { NetworkPicture } from "~/controls/NetworkPicture";
import { staticFile } from "~/core/staticFiles";
import styles from "./Avatar.module.css";

/** The same image for all players, because the site doesn't send individual images. */
export const Avatar = ({ size = 50 }) => (
  <NetworkPicture
    className={styles.avatar}
    url={staticFile("/AvatarImages/", "lw_avathar_circle.png")}
    alt=""
    width={size}
    height={size}
    fallback={<span />}
  />
);
